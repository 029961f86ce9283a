import { createContext } from 'react';

/** How a page stands to the pager. Apart from the page, so that a turn draws only those anew whom it concerns. */
export type PageActivity = {
  /** The pager shows this page, or is on its way to it. */
  isActivePage: boolean;
  isPagerSettled: boolean;
};

export const PageActivityContext = createContext<PageActivity>({ isActivePage: false, isPagerSettled: true });
