import type { IncomingLink } from './incoming-links';

/** The router receives every link itself. */
export const onIncomingLink =
  (_listener: (link: IncomingLink) => void): (() => void) =>
  () => {};
