// Builds the icon font: node tools/icons/build-glyph-font.ts
// With "--check" it only verifies that the committed font is up to date.

import { globSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import cubic2quad from 'cubic2quad';
import svg2ttf from 'svg2ttf';
import svgpath from 'svgpath';
import { FIRST_CODE_POINT, glyphNames } from '../../packages/design-system/icons/glyph-names.ts';
import { root, saveToKit } from './generated-file.ts';
import { BOX, glyphOutline, type Weight } from './glyph-outlines.ts';
import { type Picture, pictures } from './glyph-pictures.ts';

const EM = 4096;
const ASCENT = 3277;
const GLYPHS_PER_NAME = 8;
/** Embedded in the font, as the licences of its drawings require. */
const copyright =
  'Drawings: Phosphor Icons, Copyright (c) 2023 Phosphor Icons, MIT License; Material Symbols, Copyright Google LLC, ' +
  'Apache License 2.0, altered; others of our own.';

// Weights for 12, 16, 24 and 32 points, chosen so that the strokes look equally thick.
const outlineWeights: Weight[] = ['bold', 'bold', 'regular', 'light'];
const fillWeights: Weight[] = ['fill', 'fill', 'fill', 'fill'];
const fillWeightsOfLines: Weight[] = ['bold', 'bold', 'bold', 'regular'];

/** TrueType has no cubic curves. An error of 2 units in 4096 is far below a pixel. */
function toQuadratic([command, ...points]: (string | number)[], x: number, y: number) {
  if (command !== 'C') return undefined;
  const curve = cubic2quad(x, y, ...(points as [number, number, number, number, number, number]), 2);
  return Array.from({ length: (curve.length - 2) / 4 }, (_, i): [string, ...number[]] => [
    'Q',
    ...curve.slice(4 * i + 2, 4 * i + 6),
  ]);
}

function glyphOf(picture: Picture, weight: Weight): string {
  const unitsPerBox = EM / BOX;
  return svgpath(glyphOutline(picture, weight))
    .scale(unitsPerBox, -unitsPerBox)
    .translate(0, ASCENT)
    .abs()
    .unshort()
    .iterate((segment, _, x, y) => toQuadratic(segment, x, y))
    .round(0)
    .toString();
}

/** The eight glyphs of a name, in the order of their code points. */
function glyphsOf(name: (typeof glyphNames)[number]): string[] {
  const entry = pictures[name];
  const picture: Picture = typeof entry === 'string' ? { icon: entry } : entry;
  const weights = [...(picture.fill === 'line' ? fillWeightsOfLines : fillWeights), ...outlineWeights];
  const drawn = new Map([...new Set(weights)].map((weight) => [weight, glyphOf(picture, weight)]));
  return weights.map((weight) => drawn.get(weight)!);
}

const sources = globSync('{src,gateway/resolvers,packages/design-system/components}/**/*.{ts,tsx}', {
  cwd: root,
})
  .filter((file) => !/\.test\.|\/i18n\//.test(file))
  .map((file) => readFileSync(join(root, file), 'utf8'))
  .join();

/** Whether the name occurs as a string literal in the application, the kit's components or the gateway. */
const isInUse = (name: string) => new RegExp(`['"]${name}['"]`).test(sources);

/** svg2ttf adds a line gap, but a line must be exactly one em high. Zeroes it in OS/2 and fixes the checksums. */
function withoutLineGap(font: Buffer): Buffer {
  const entry = font.indexOf('OS/2');
  const lineGap = font.readUInt32BE(entry + 8) + 72;
  const change = font.readUInt16BE(lineGap) * 0x10000;
  const sum = font.readUInt32BE(font.indexOf('head') + 8) + 8;
  font.writeUInt16BE(0, lineGap);
  font.writeUInt32BE((font.readUInt32BE(entry + 4) - change) >>> 0, entry + 4);
  font.writeUInt32BE((font.readUInt32BE(sum) + 2 * change) % 2 ** 32, sum);
  return font;
}

// svg2ttf lets equal outlines share one glyph, but only if every glyph states its width.
const glyphs = glyphNames
  .flatMap(glyphsOf)
  .map((d, i) => `<glyph unicode="&#${FIRST_CODE_POINT + i};" horiz-adv-x="${EM}" d="${d}"/>`);

function fontOf(ofGlyphs: string[]): Buffer {
  const svgFont = `<svg xmlns="http://www.w3.org/2000/svg"><font id="lorix-icons">
<font-face font-family="lorix-icons" units-per-em="${EM}" ascent="${ASCENT}" descent="${ASCENT - EM}"/>
${ofGlyphs.join('\n')}
</font></svg>`;
  const { buffer } = svg2ttf(svgFont, { ts: 0, description: 'Icon font', url: ' ', copyright });
  return withoutLineGap(Buffer.from(buffer));
}

saveToKit('lorix-icons.ttf', fontOf(glyphs));

// A browser preloads the subset in use, and fetches the full font only for another icon.
const common = glyphNames.flatMap((name, position) => (isInUse(name) ? [position * GLYPHS_PER_NAME] : []));
const range = (start: number) =>
  `U+${[start, start + GLYPHS_PER_NAME - 1].map((offset) => (FIRST_CODE_POINT + offset).toString(16)).join('-')}`;
saveToKit(
  'common-glyphs.ttf',
  fontOf(common.flatMap((start) => glyphs.slice(start, start + GLYPHS_PER_NAME))),
);
saveToKit(
  'common-glyphs.ts',
  `// Written by tools/icons/build-glyph-font.ts.
/** The characters in common-glyphs.ttf. */
export const commonGlyphs =
  '${common.map(range).join(',')}';
`,
);
