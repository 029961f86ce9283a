import { FontDisplay, loadAsync } from 'expo-font';

/** What a browser shows while a font is on its way: text in another font, or nothing. */
const displays = { text: FontDisplay.SWAP, nothing: FontDisplay.BLOCK };

/** Loads fonts under their family names, for instance `{'Inter-Bold': require('./inter-bold.ttf')}`. */
export async function loadFonts(
  fonts: Record<string, number>,
  meanwhile: keyof typeof displays = 'text',
): Promise<void> {
  const display = displays[meanwhile];
  await Promise.all(Object.entries(fonts).map(([family, uri]) => loadAsync(family, { uri, display })));
}
