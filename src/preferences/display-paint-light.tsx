/*
 * Holds the announcement's picture as SVG markup and draws it at a fixed size through the design
 * system.
 */
import { SvgDocument } from '@packages/design-system';

/**
 * The markup has no `viewBox`, so this is the only statement of its extent. The lowest shape ends
 * at 73 + 21 = 94 and fits. The coordinates are written out and would not follow a change of this
 * number.
 */
const SIZE = 96;

/** A paint roller that turns a night sky into a day sky. The colours are fixed and suit either theme. */
const artwork = `<svg xmlns="http://www.w3.org/2000/svg" fill="none">
  <path fill="#33287a" d="M44 8H22A16 16 0 0 0 6 24v40a16 16 0 0 0 16 16h44a16 16 0 0 0 16-16V50H44z"/>
  <path fill="#bfe3ff" d="M44 8h22a16 16 0 0 1 16 16v30H44z"/>
  <path fill="#cac2ff" d="M26 23a11 11 0 1 0 10.5 15.5A9.5 9.5 0 0 1 26 23z"/>
  <path fill="#fff" d="m19 54 1.2 3.3 3.3 1.2-3.3 1.2L19 63l-1.2-3.3-3.3-1.2 3.3-1.2z"/>
  <circle cx="31" cy="67" r="1.4" fill="#cac2ff"/>
  <circle cx="35" cy="18" r="1.2" fill="#fff"/>
  <circle cx="63" cy="28" r="7.5" fill="#ffc400"/>
  <path stroke="#ffc400" stroke-width="2.4" stroke-linecap="round" d="M63 14.5v2M63 39.5v2M49.5 28h2M74.5 28h2M53.5 18.5l1.4 1.4M71.1 36.1l1.4 1.4M72.5 18.5l-1.4 1.4M54.9 36.1l-1.4 1.4"/>
  <path stroke="#aab3c0" stroke-width="3" stroke-linejoin="round" d="M84 54h4a3 3 0 0 1 3 3v7a3 3 0 0 1-3 3H66a3 3 0 0 0-3 3v5"/>
  <rect x="40" y="47" width="46" height="14" rx="5" fill="#5cb8ff"/>
  <path stroke="#e3f3ff" stroke-width="2" stroke-linecap="round" d="M46 51.5h22"/>
  <rect x="58.5" y="73" width="9" height="21" rx="4.5" fill="#8f4dff"/>
</svg>`;

/**
 * Takes no props. The size it was designed for and the size it is shown at are the same.
 */
export const DisplayPaintIllustration = () => (
  <SvgDocument document={artwork} designSize={SIZE} size={SIZE} />
);
