/** The router itself takes in every link. */
export const onIncomingLink =
  (_listener: (url: string) => void): (() => void) =>
  () => {};
