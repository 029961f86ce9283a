/** Nothing to load: the build embeds the fonts, and Android finds them by family name. */
export function startFonts() {}
