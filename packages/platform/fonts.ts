/** What a browser shows while a font is on its way: text in another font, or nothing. */
const displays = { text: 'swap', nothing: 'block' } as const;

/** What the bundler gives for a file: in a browser its address. */
type BundledFile = string | number;

/** A font file, or a small one with the characters that most people read and the whole for the others. */
type FontSource = BundledFile | { common: BundledFile; characters: string; whole: BundledFile };

/**
 * Makes fonts known under their family names, for instance `{'Inter-Bold': require('./inter-bold.ttf')}`, and fetches
 * their common characters. The browser fetches a whole font by itself, once there is a character that calls for it.
 */
export async function loadFonts(
  fonts: Record<string, FontSource>,
  meanwhile: keyof typeof displays = 'text',
): Promise<void> {
  const display = displays[meanwhile];
  const add = (family: string, file: BundledFile, unicodeRange?: string) => {
    const face = new FontFace(family, `url("${file}")`, { display, unicodeRange });
    document.fonts.add(face);
    return face;
  };
  const loading = Object.entries(fonts).flatMap(([family, source]) => {
    const { whole, common, characters } = typeof source === 'object' ? source : { whole: source };
    add(family, whole);
    // Of two that have a character, the later one draws it.
    return common ? [add(family, common, characters).load()] : [];
  });
  await Promise.all(loading);
}
