let markReady: () => void;
const ready = new Promise<void>((resolve) => (markReady = resolve));

/** The launch splash waits for this, so that the first visible frame has the right theme. */
export const markThemeReady = (): void => markReady();

export const whenThemeReady = (): Promise<void> => ready;
