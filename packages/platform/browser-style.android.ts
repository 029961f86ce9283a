export const browserStyle = (_css: Record<string, string | number>): object => ({});
