/**
 * Prefixes a message with `[pxsdk]` and writes it as a console warning.
 */
export const warn = (message: string) => console.warn(`[pxsdk] ${message}`);
