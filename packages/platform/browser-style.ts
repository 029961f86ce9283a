/** CSS that only a browser gets. React Native's types and views know nothing of it. */
export const browserStyle = (css: Record<string, string | number>): object => css;
