// Writes a page with all icons in all sizes, for review: node tools/icons/contact-sheet.ts sheet.html

import { readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { FIRST_CODE_POINT, glyphNames } from '../../packages/design-system/icons/glyph-names.ts';
import { ICON_PIXEL_SIZES } from '../../packages/design-system/icons/icon-sizes.ts';
import { svgDocument } from '../../packages/design-system/icons/multicolor-palettes.ts';
import { Drawing } from './drawing.ts';
import { weatherIcons } from './weather-icons.ts';

const font = readFileSync(join(import.meta.dirname, '../../packages/design-system/icons/lorix-icons.ttf'));

const figure = (name: string, pictures: string[]) =>
  `<figure>${pictures.join('')}<figcaption>${name}</figcaption></figure>`;

const image = (document: string, size: number) =>
  `<img width="${size}" src="data:image/svg+xml,${encodeURIComponent(document)}">`;

const weather = (scheme: 'dark' | 'light') =>
  Object.entries(weatherIcons).map(([name, draw]) => {
    const documents = ICON_PIXEL_SIZES.map((size) =>
      svgDocument(draw(new Drawing(size)).markup(), size, scheme),
    );
    const doubled = documents.at(-1)!.replace('<svg ', '<svg viewBox="0 0 32 32" ');
    return figure(name, [
      ...documents.map((each, i) => image(each, ICON_PIXEL_SIZES[i]!)),
      image(doubled, 64),
    ]);
  });

const glyphs = glyphNames.map((name, position) => {
  const drawn = Array.from({ length: 8 }, (_, i) => {
    const character = String.fromCodePoint(FIRST_CODE_POINT + 8 * position + i);
    return `<i style="font-size:${ICON_PIXEL_SIZES[i % 4]}px">${character}</i>`;
  });
  return figure(name, drawn);
});

writeFileSync(
  process.argv[2] ?? 'icons.html',
  `<!doctype html><meta charset="utf-8"><title>Icons</title><style>
@font-face { font-family: lorix-icons; src: url(data:font/ttf;base64,${font.toString('base64')}) }
body { margin: 0; font: 9px sans-serif }
section { display: flex; flex-wrap: wrap; gap: 12px; padding: 16px }
.dark { background: #1a212b; color: #fff }
figure { margin: 0 }
figcaption { margin-top: 4px; opacity: 0.6 }
img, i { margin-right: 6px; vertical-align: middle }
i { font-family: lorix-icons; font-style: normal }
</style>
<section class="dark">${weather('dark').join('')}</section>
<section>${weather('light').join('')}</section>
<section class="dark">${glyphs.join('')}</section>
`,
);
