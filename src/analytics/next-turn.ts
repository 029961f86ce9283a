/** Lets the current work finish first, so that reporting never holds it up. */
export const nextTurn = (): Promise<void> => new Promise((resolve) => setTimeout(resolve));
