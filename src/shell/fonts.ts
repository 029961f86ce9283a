import { fonts } from '@packages/design-system/fonts';
import { loadFonts } from '@packages/platform/fonts';

/** Text shows at once in a fallback font. No fallback has the icon glyphs, so icons stay blank until theirs loads. */
export function startFonts() {
  const { 'lorix-icons': icons, ...texts } = fonts;
  // After a failed download the fallback font simply stays.
  const ignoreFailure = () => {};
  loadFonts(texts).catch(ignoreFailure);
  loadFonts({ 'lorix-icons': icons }, 'block').catch(ignoreFailure);
}
