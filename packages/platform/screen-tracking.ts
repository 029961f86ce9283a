/** The part of the router's navigation container that is needed to follow the open screen. */
export type NavigationReference = {
  getCurrentRoute: () => { name: string } | undefined;
  addListener: (event: 'state', listener: () => void) => () => void;
};

/**
 * Calls `open` with the name of each screen that comes into view, and what that returned when it has left.
 * The returned function ends the last one and the tracking.
 */
export function trackScreens(reference: NavigationReference, open: (name: string) => () => void): () => void {
  let current: string | undefined;
  let close: (() => void) | undefined;
  const update = () => {
    const name = reference.getCurrentRoute()?.name;
    if (name === current) return;
    close?.();
    current = name;
    close = name === undefined ? undefined : open(name);
  };
  update();
  const stop = reference.addListener('state', update);
  return () => {
    stop();
    close?.();
  };
}
