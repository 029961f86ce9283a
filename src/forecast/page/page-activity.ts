import { createContext } from 'react';

/** A context rather than props, so that a page change re-renders only the components that read it. */
export type PageActivity = {
  /** The pager shows this page, or is scrolling to it. */
  isActivePage: boolean;
  isPagerSettled: boolean;
};

export const PageActivityContext = createContext<PageActivity>({ isActivePage: false, isPagerSettled: true });
