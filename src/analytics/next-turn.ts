/** Resolves in a later task, so that a Firebase call never delays the caller's work. */
export const nextTurn = (): Promise<void> => new Promise((resolve) => setTimeout(resolve));
