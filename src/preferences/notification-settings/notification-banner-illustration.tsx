/*
 * Draws the picture of the permission banner from SVG markup held as strings. The permission
 * status picks one of two drawings, and both go to the same SVG component with the side of the
 * square they were drawn in and the size wanted.
 */
import type { NotificationPermissionStatus } from '@/notifications';
import { SvgDocument } from '@packages/design-system';

/**
 * The markup has no viewBox or width, so the drawings' coordinate range is stated here; new
 * artwork has to fit 0 to 96 on both axes.
 */
const DESIGN_SIZE = 96;

// The colours are fixed, and contrast with the banner in both themes.

const phoneWithRainBubble = `<svg xmlns="http://www.w3.org/2000/svg" fill="none">
  <g transform="rotate(-10 40 54)">
    <rect x="19" y="20" width="40" height="68" rx="10" fill="#7d2eff"/>
    <rect x="22.5" y="23.5" width="33" height="61" rx="7" fill="#cac2ff"/>
    <path stroke="#7d2eff" stroke-width="2.5" stroke-linecap="round" d="M35 28h8M33 80h12"/>
    <path stroke="#fff" stroke-width="3.5" stroke-linecap="round" d="M29 63h20M29 70h12"/>
  </g>
  <path fill="#1478e6" d="M55 18h21a12 12 0 0 1 12 12v12a12 12 0 0 1-12 12H56l-9.5 6.5a1.2 1.2 0 0 1-1.9-1.2l1.6-9.1A12 12 0 0 1 43 42V30a12 12 0 0 1 12-12z"/>
  <path fill="#fff" d="M57.5 40a5.5 5.5 0 0 1-.4-11 8 8 0 0 1 15.3-1A6 6 0 0 1 73 40z"/>
  <path stroke="#bfe3ff" stroke-width="2.4" stroke-linecap="round" d="m60 44-1.5 4M66.5 44 65 48M73 44l-1.5 4"/>
</svg>`;

/**
 * Painting order matters: the body covers the ends of the shackle, which run down to y 48 while
 * the body starts at y 44, and the keyhole comes last.
 */
const padlock = `<svg xmlns="http://www.w3.org/2000/svg" fill="none">
  <g transform="rotate(10 48 54)">
    <path stroke="#8f9aa8" stroke-width="7" d="M34 48V35a14 14 0 0 1 28 0v13"/>
    <rect x="23" y="44" width="50" height="41" rx="11" fill="#e89b00"/>
    <path fill="#ffc400" d="M34 44h28a11 11 0 0 1 11 11v19a11 11 0 0 1-1.5 5.5H40a11 11 0 0 1-11-11V45.2a11 11 0 0 1 5-1.2z"/>
    <circle cx="48.5" cy="60" r="5.5" fill="#5c3a00"/>
    <path stroke="#5c3a00" stroke-width="5" stroke-linecap="round" d="M48.5 62v9"/>
  </g>
</svg>`;

type NotificationBannerIllustrationProps = { variant: NotificationPermissionStatus; size?: number };

export function NotificationBannerIllustration({
  variant,
  size = DESIGN_SIZE,
}: NotificationBannerIllustrationProps) {
  const artwork = variant === 'denied' ? padlock : phoneWithRainBubble;
  return <SvgDocument document={artwork} designSize={DESIGN_SIZE} size={size} />;
}
