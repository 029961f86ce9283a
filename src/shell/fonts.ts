import { fonts } from '@design-system/fonts';
import { loadFonts } from '@platform/fonts';

/** Nothing waits for the fonts: text shows at once. Another font has no icons, so these appear with their own. */
export function startFonts() {
  const { 'lorix-icons': icons, ...texts } = fonts;
  // Whoever has no fonts reads the text in one of the browser's.
  const ignoreFailure = () => {};
  loadFonts(texts).catch(ignoreFailure);
  loadFonts({ 'lorix-icons': icons }, 'nothing').catch(ignoreFailure);
}
