import { onAppStateChange } from './app-state';

let visit = 0;
let isCounting = false;

/** The number of times that the application has left the foreground, counted from the first call on. */
export function getForegroundVisit(): number {
  if (!isCounting) {
    isCounting = true;
    onAppStateChange((state) => {
      if (state === 'background') visit += 1;
    });
  }
  return visit;
}

/**
 * Whether a link or tap that was handled in this visit, if in any, is done with. In the current visit it is not: Android
 * may pass what opens the application to a React root that it is about to replace, and the next one has to repeat it.
 */
export const isFromEarlierVisit = (handledIn: number | undefined): boolean =>
  handledIn !== undefined && handledIn !== getForegroundVisit();
