/** The result of `require` for an asset: a URL in a browser. */
type BundledFile = string | number;

/** A font file, or a subset with the common characters plus the full font for the rest. */
type FontSource = BundledFile | { common: BundledFile; characters: string; whole: BundledFile };

/**
 * Registers fonts by family name, as in `{'Inter-Bold': require('./inter-bold.ttf')}`, and preloads their subsets. The
 * browser fetches a full font only when a character needs it.
 */
export async function loadFonts(
  fonts: Record<string, FontSource>,
  display: FontDisplay = 'swap',
): Promise<void> {
  const add = (family: string, file: BundledFile, unicodeRange?: string) => {
    // Each family has one weight. Covering them all keeps the browser from emboldening it once more.
    const face = new FontFace(family, `url("${file}")`, { display, unicodeRange, weight: '1 1000' });
    document.fonts.add(face);
    return face;
  };
  const loading = Object.entries(fonts).flatMap(([family, source]) => {
    const { whole, common, characters } = typeof source === 'object' ? source : { whole: source };
    add(family, whole);
    // Where two faces cover a character, the one added last wins.
    return common ? [add(family, common, characters).load()] : [];
  });
  await Promise.all(loading);
}
