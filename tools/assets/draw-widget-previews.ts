// Draws the previews of the three home-screen widgets, at triple size.
//   node tools/assets/draw-widget-previews.ts

import { mkdir } from 'node:fs/promises';
import { createRequire } from 'node:module';
import sharp from 'sharp';
import type { MulticolorIconName } from '../../packages/design-system/icons/multicolor-names.ts';
import { svgDocument } from '../../packages/design-system/icons/multicolor-palettes.ts';
import { Drawing } from '../icons/drawing.ts';
import { weatherIcons } from '../icons/weather-icons.ts';

/**
 * Pixels for each unit of the layout: a width of 138 units gives a picture 414 pixels wide.
 */
const SCALE = 3;
const MARGIN = 13;

/**
 * The SVG text finds its font by family and weight, so both must match what the font file
 * declares.
 */
const faces = {
  display: { family: 'DM Sans', weight: 700, file: '@expo-google-fonts/dm-sans/700Bold/DMSans_700Bold.ttf' },
  strong: {
    family: 'Inter',
    weight: 600,
    file: '@expo-google-fonts/inter/600SemiBold/Inter_600SemiBold.ttf',
  },
  regular: { family: 'Inter', weight: 400, file: '@expo-google-fonts/inter/400Regular/Inter_400Regular.ttf' },
};

type TextStyle = { face: keyof typeof faces; size: number; anchor?: 'middle' | 'end' };

/**
 * `y` is the baseline, not the top. The content goes into the markup as it is, so a character such
 * as & would have to be escaped by the caller.
 */
function text(content: string, x: number, y: number, { face, size, anchor }: TextStyle) {
  const { family, weight } = faces[face];
  return `<text x="${x}" y="${y}" font-family="${family}" font-weight="${weight}" font-size="${size}"
    text-anchor="${anchor ?? 'start'}" fill="#ffffff">${content}</text>`;
}

/** As an image of its own, so that the identifiers inside two icons cannot clash. */
function icon(name: MulticolorIconName, x: number, y: number, size: number) {
  // The view box keeps the drawing on its grid of 32 while the image grows to 256 pixels, more
  // than any preview shows it at. Both replacements rely on the exact text of the opening tag: if
  // it differs, they change nothing and raise no error.
  const document = svgDocument(weatherIcons[name](new Drawing(32)).markup(), 32, 'dark')
    .replace('<svg ', '<svg viewBox="0 0 32 32" ')
    .replace('width="32" height="32"', 'width="256" height="256"');
  const href = `data:image/svg+xml;base64,${Buffer.from(document).toString('base64')}`;
  return `<image x="${x}" y="${y}" width="${size}" height="${size}" href="${href}"/>`;
}

const hours: [time: string, weather: MulticolorIconName, temperature: string][] = [
  ['2 PM', 'PartlySunny', '73°'],
  ['3 PM', 'Sun', '75°'],
  ['4 PM', 'Sun', '74°'],
  ['5 PM', 'PartlySunny', '71°'],
  ['6 PM', 'Cloud', '68°'],
];

const placeName = text('Monterey', MARGIN, 25, { face: 'display', size: 13 });
const range = (x: number, y: number, anchor?: 'end') =>
  text('61° / 75°', x, y, { face: 'strong', size: 10, anchor });

/** The current conditions over a panel of hours, which starts at `top`. */
function withHours(count: number, width: number, height: number, top: number) {
  // With 3 hours in 202 x 138 and the panel at 71, the panel measures 188 x 60 and its middle is
  // at 101.
  const inset = 7;
  const panel = { width: width - 2 * inset, height: height - top - inset };
  const middle = top + panel.height / 2;
  const columns = hours.slice(0, count).map(([time, weather, temperature], index) => {
    // The center of an equal share of the panel: for 3 columns in 188 units, about 38.3, 101 and
    // 163.7.
    const x = inset + ((index + 0.5) * panel.width) / count;
    return (
      text(time, x, middle - 14, { face: 'regular', size: 8.5, anchor: 'middle' }) +
      icon(weather, x - 10, middle - 10.5, 20) +
      text(temperature, x, middle + 21, { face: 'strong', size: 10.5, anchor: 'middle' })
    );
  });
  // The large temperature and the icon grow with the space above the panel. A top of 71 gives a
  // baseline of 60, a font size of 34.3 and an icon of 38 units; a top of 85 gives 74, about 48
  // and 52.
  const baseline = top - 11;
  return `${placeName}
    ${text('72°', MARGIN - 1, baseline, { face: 'display', size: (baseline - 25) * 0.98 })}
    ${icon('PartlySunny', width - MARGIN - (baseline - 22), 9, baseline - 22)}
    ${range(width - MARGIN, baseline, 'end')}
    <rect x="${inset}" y="${top}" width="${panel.width}" height="${panel.height}" rx="11" fill="#0b1c52" opacity="0.3"/>
    ${columns.join('')}`;
}

/**
 * The smallest widget has no hours, so its positions are fixed for a square of 138 units.
 */
const current = `${placeName}
  ${text('72°', MARGIN - 1, 72, { face: 'display', size: 48 })}
  ${range(MARGIN, 123)}
  ${icon('PartlySunny', 82, 83, 45)}`;

/**
 * The sizes passed to `withHours` must repeat the width and height of the entry, or the panel
 * would not fit the picture.
 */
const previews = [
  { name: 'promo-2x2', width: 138, height: 138, content: current },
  { name: 'promo-4x2', width: 202, height: 138, content: withHours(3, 202, 138, 71) },
  { name: 'promo-4x3', width: 202, height: 161, content: withHours(5, 202, 161, 85) },
];

// sharp cannot register a font directly, but its SVG renderer knows any font that sharp has rendered a text with.
const { resolve } = createRequire(import.meta.url);
// Has to finish before the first preview is drawn. The rendered dot is thrown away; only the
// loading of the font matters.
for (const { file } of Object.values(faces))
  await sharp({ text: { text: '.', fontfile: resolve(file) } }).toBuffer();

await mkdir('assets/widget', { recursive: true });
for (const { name, width, height, content } of previews) {
  const svg = `
    <svg xmlns="http://www.w3.org/2000/svg" width="${width * SCALE}" height="${height * SCALE}" viewBox="0 0 ${width} ${height}">
      <linearGradient id="sky" x2="0" y2="1">
        <stop offset="0" stop-color="#2f5fd0"/><stop offset="1" stop-color="#4f8be6"/>
      </linearGradient>
      <rect width="${width}" height="${height}" fill="url(#sky)"/>
      ${content}
    </svg>`;
  // Without dithering, the reduction to a palette adds no speckles to the gradient.
  await sharp(Buffer.from(svg)).png({ palette: true, dither: 0 }).toFile(`assets/widget/${name}.png`);
}
