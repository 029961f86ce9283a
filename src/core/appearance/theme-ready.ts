let markReady: () => void;
const ready = new Promise<void>((resolve) => (markReady = resolve));

/** Tells the launch splash that the first drawing will have the right colours. */
export const markThemeReady = (): void => markReady();

export const whenThemeReady = (): Promise<void> => ready;
