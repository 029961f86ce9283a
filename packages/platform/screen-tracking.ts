import { useEffect } from 'react';

/** The part of the navigation container that is needed to track the current route. */
export type NavigationReference = {
  isReady: () => boolean;
  getCurrentRoute: () => { name: string } | undefined;
  addListener: (event: 'state', listener: () => void) => () => void;
};

/** Reports the name of each route that gains focus. */
export function useScreenReports(reference: NavigationReference, report: (screen: string) => void): void {
  useEffect(() => {
    let current: string | undefined;
    const update = () => {
      // React Navigation logs an error when it is read before it is ready.
      const name = reference.isReady() ? reference.getCurrentRoute()?.name : undefined;
      if (name === undefined || name === current) return;
      current = name;
      report(name);
    };
    update();
    return reference.addListener('state', update);
  }, [reference, report]);
}
