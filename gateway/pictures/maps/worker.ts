/*
 * Answers map tasks in a worker: an image task yields a PNG, the other kind the road network as
 * GeoJSON bytes. `render` assembles an SVG whose parts are painted in order, land, water, borders
 * and, on request, roads and labels, then lets sharp rasterise it. The font must be loaded before
 * that step, because the labels refer to it by name.
 */
import { createRequire } from 'node:module';
import sharp from 'sharp';
import { handleTasks } from '../worker-pool.ts';
import type { MapTask } from './map.ts';
import { xOf, yOf } from './mercator.ts';
import { borders, toSvgPath, waters, type Viewport } from './outlines.ts';
import { palettes } from './palettes.ts';
import { labelZoom, roads, toGeoJson, towns } from './towns.ts';

/** The worker that renders maps. */

const fontFile = createRequire(import.meta.url).resolve(
  '@expo-google-fonts/inter/500Medium/Inter_500Medium.ttf',
);
/**
 * Holding the promise, not its result, lets overlapping tasks share one load.
 */
let fontLoaded: Promise<unknown> | undefined;
/** sharp's SVG renderer finds a font by name only after sharp has rendered a text from that file. */
const loadFont = () =>
  (fontLoaded ??= sharp({ text: { text: '.', font: 'Inter', fontfile: fontFile } })
    .raw()
    .toBuffer());

/**
 * Positions are relative to the viewport. `width` is half the estimated width of the text.
 */
type Label = { name: string; x: number; y: number; width: number };

/** Labels that do not overlap. Larger towns have priority. */
function placeLabels({ left, top, width, height, zoom }: Viewport): Label[] {
  const labels: Label[] = [];
  for (const town of towns) {
    // Towns come in order of falling population, so label zooms never fall along the list and the
    // first one too high ends the search. A million inhabitants give 2.5.
    if (labelZoom(town) > zoom) break;
    const x = xOf(town.longitude, zoom) - left;
    const y = yOf(town.latitude, zoom) - top;
    // About 6.8 pixels per character: "Berlin" gets a half width of 20.4.
    const half = town.name.length * 3.4;
    // The margin is wider at the bottom because the text hangs below its dot.
    if (x < half + 6 || x > width - half - 6 || y < 14 || y > height - 26) continue;
    // Within 30 pixels vertically, half widths of 20.4 and 23.8 need centres at least 58.2 pixels
    // apart.
    if (labels.some((other) => Math.abs(other.x - x) < half + other.width + 14 && Math.abs(other.y - y) < 30))
      continue;
    labels.push({ name: town.name, x, y, width: half });
  }
  return labels;
}

/**
 * Names are inserted as element text, not as attributes, so quotes can stay.
 */
const escape = (text: string): string => text.replace(/[&<>]/g, (sign) => `&#${sign.charCodeAt(0)};`);

async function render({
  viewport,
  scheme,
  density,
  hasRoadsAndLabels,
}: Extract<MapTask, { kind: 'image' }>): Promise<Buffer> {
  const { width, height, zoom } = viewport;
  const colours = palettes[scheme];
  // The font is awaited for its side effect, hence no third variable.
  const [water, border] = await Promise.all([waters(), borders(), loadFont()]);
  const parts = [
    `<rect width="${width}" height="${height}" fill="${colours.land}"/>`,
    `<path d="${toSvgPath(water, viewport, 5)}" fill="${colours.water}" stroke="${colours.water}" stroke-width="0.6" fill-rule="evenodd"/>`,
    `<path d="${toSvgPath(border, viewport, 0)}" fill="none" stroke="${colours.border}" stroke-width="${zoom < 6 ? 0.7 : 1}" stroke-dasharray="5 2.5"/>`,
  ];
  if (hasRoadsAndLabels) {
    parts.push(
      `<path d="${toSvgPath(await roads(), viewport, 0)}" fill="none" stroke="${colours.road}" stroke-width="${zoom < 6 ? 0.6 : 1.2}"/>`,
      `<g font-family="Inter" font-weight="500" font-size="12" text-anchor="middle" fill="${colours.name}" stroke="${colours.land}" stroke-width="2.5" stroke-linejoin="round" paint-order="stroke">`,
      ...placeLabels(viewport).map(
        ({ name, x, y }) =>
          `<circle cx="${x.toFixed(1)}" cy="${y.toFixed(1)}" r="2"/><text x="${x.toFixed(1)}" y="${(y + 15).toFixed(1)}">${escape(name)}</text>`,
      ),
      '</g>',
    );
  }
  // Density enlarges the output while the viewBox keeps all coordinates in viewport units: 400 by
  // 300 at density 2 gives 800 by 600 pixels with lines twice as thick.
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${width * density}" height="${height * density}" viewBox="0 0 ${width} ${height}">${parts.join('')}</svg>`;
  // The land rectangle fills the picture, so the alpha channel carries nothing to keep.
  return sharp(Buffer.from(svg), { unlimited: true }).removeAlpha().png({ compressionLevel: 7 }).toBuffer();
}

handleTasks(async (task: MapTask) =>
  task.kind === 'image' ? render(task) : Buffer.from(JSON.stringify(toGeoJson(await roads()))),
);
