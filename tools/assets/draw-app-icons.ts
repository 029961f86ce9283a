// Draws the launcher icon, the splash picture, the notification icon and the favicon from one motif: the sun behind a cloud.
//   node tools/assets/draw-app-icons.ts

import sharp from 'sharp';

const NIGHT = '#0b1020';
const DUSK = '#2a2f6b';

const rays = Array.from({ length: 6 }, (_, index) => {
  const angle = -60 + index * 30;
  return `<rect x="-4.5" y="-67" width="9" height="20" rx="4.5" transform="rotate(${angle})"/>`;
}).join('');

/** In a 200 x 200 view box. A mask cuts a gap between the cloud and the sun. */
const motif = `
  <defs>
    <linearGradient id="sun" x1="0" y1="1" x2="1" y2="0">
      <stop offset="0" stop-color="#ffb52e"/><stop offset="1" stop-color="#ffdf5c"/>
    </linearGradient>
    <linearGradient id="cloud" x1="0" y1="1" x2="1" y2="0">
      <stop offset="0" stop-color="#c9d2f2"/><stop offset="0.55" stop-color="#ffffff"/>
    </linearGradient>
    <mask id="gap">
      <rect width="200" height="200" fill="white"/>
      <path d="${cloudPath()}" fill="black" stroke="black" stroke-width="14" stroke-linejoin="round"/>
    </mask>
  </defs>
  <g mask="url(#gap)"><g transform="translate(122 82)" fill="url(#sun)"><circle r="38"/>${rays}</g></g>
  <path d="${cloudPath()}" fill="url(#cloud)"/>`;

function cloudPath() {
  return 'M58 158a30 30 0 0 1-3-59.8A42 42 0 0 1 134.600 92.200A33 33 0 0 1 140 158z';
}

function drawing(size: number, scale: number, background = '') {
  const inset = (200 - 200 * scale) / 2;
  return Buffer.from(
    `<svg xmlns="http://www.w3.org/2000/svg" width="${size}" height="${size}" viewBox="0 0 200 200">
      <defs><linearGradient id="sky" x1="0" y1="1" x2="0.6" y2="0">
        <stop offset="0" stop-color="${NIGHT}"/><stop offset="1" stop-color="${DUSK}"/>
      </linearGradient></defs>
      ${background}<g transform="translate(${inset} ${inset}) scale(${scale})">${motif}</g></svg>`,
  );
}
const SQUARE = '<rect width="200" height="200" fill="url(#sky)"/>';
const ROUNDED = '<rect width="200" height="200" rx="44" fill="url(#sky)"/>';

const pictures: Record<string, Buffer> = {
  'icon.png': drawing(1024, 0.78, SQUARE),
  // Launchers mask an adaptive icon, so the motif stays within the safe zone, the inner two thirds.
  'icon-foreground.png': drawing(1024, 0.56),
  'favicon.png': drawing(96, 0.86, ROUNDED),
  'splash.png': drawing(700, 1),
  // Android uses only the alpha channel of a notification's small icon, and expects it in white.
  'notification-icon.png': Buffer.from(String(drawing(96, 1)).replaceAll(/url\(#(sun|cloud)\)/g, 'white')),
};

for (const [name, svg] of Object.entries(pictures)) {
  await sharp(svg).png({ palette: true }).toFile(`assets/${name}`);
}
