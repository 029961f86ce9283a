import { useEffect } from 'react';

/** The part of the router's navigation container that is needed to follow the open screen. */
export type NavigationReference = {
  isReady: () => boolean;
  getCurrentRoute: () => { name: string } | undefined;
  addListener: (event: 'state', listener: () => void) => () => void;
};

/** Reports the name of each screen that comes into view. */
export function useScreenReports(reference: NavigationReference, report: (screen: string) => void): void {
  useEffect(() => {
    let current: string | undefined;
    const update = () => {
      // Asking too early makes the router complain.
      const name = reference.isReady() ? reference.getCurrentRoute()?.name : undefined;
      if (name === undefined || name === current) return;
      current = name;
      report(name);
    };
    update();
    return reference.addListener('state', update);
  }, [reference, report]);
}
