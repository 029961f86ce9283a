// Converts the icon font's pictures to filled outlines, with Skia's path operations and stroker.

import { createRequire } from 'node:module';
import CanvasKitInit, { type Path, type PathOp } from 'canvaskit-wasm';
import svgpath from 'svgpath';
import type { Picture } from './glyph-pictures.ts';
import pieces from './glyph-pieces.json' with { type: 'json' };

/** All pictures are drawn on a square of this many units. */
export const BOX = 256;

export type Weight = 'light' | 'regular' | 'bold' | 'fill';

const lineWidths = { light: 12, regular: 16, bold: 24, fill: 20 };
/** The clear space around a piece that lies in front. */
const GAP = 12;
const MATERIAL_BOX = 24;
const MATERIAL_LINE_WIDTH = (2 * BOX) / MATERIAL_BOX;

type IconSet = { icons: Record<string, { body: string }>; aliases?: Record<string, { parent: string }> };
type Piece = Partial<Record<'line' | 'shape' | 'ink' | 'clear' | 'cut' | 'hole', string>>;

const require = createRequire(import.meta.url);
const sets = {
  ph: require('@iconify-json/ph/icons.json') as IconSet,
  material: require('@iconify-json/material-symbols/icons.json') as IconSet,
};
const kit = await CanvasKitInit();
const { Difference, Union } = kit.PathOp;

function required<Value>(value: Value | null | undefined, what: string): Value {
  if (value === null || value === undefined) throw new Error(`No ${what}`);
  return value;
}

const parse = (d: string): Path => required(kit.Path.MakeFromSVGString(d), `path in ${d}`);
const combine = (a: Path, b: Path, how: PathOp): Path =>
  required(kit.Path.MakeFromOp(a, b, how), 'way to combine outlines');
const merged = <Outline extends Path | undefined>(path: Outline) =>
  (path && combine(path, path, Union)) as Outline;
const unite = (...paths: (Path | undefined)[]): Path | undefined =>
  paths.reduce((a, b) => (a && b ? combine(a, b, Union) : (a ?? b)));
const subtract = (a: Path | undefined, b: Path | undefined): Path | undefined =>
  a && b ? combine(a, b, Difference) : a;
const stroke = (path: Path | undefined, width: number): Path | undefined =>
  path?.makeStroked({ width, cap: kit.StrokeCap.Round, join: kit.StrokeJoin.Round }) ?? undefined;

/** Parses SVG path data with two extra commands: "Ox,y,r" is a circle, "Bx,y,w,h,r" a rounded rectangle. */
function pathOf(text: string | undefined): Path | undefined {
  if (!text) return undefined;
  const d = text.replace(/([OB])([-\d.,]+)/g, (_, command: string, list: string) => {
    const [x = 0, y = 0, w = 0, h = 0, r = 0] = list.split(',').map(Number);
    if (command === 'O') return `M${x - w},${y}a${w},${w},0,1,1,${2 * w},0a${w},${w},0,1,1,${-2 * w},0Z`;
    const corner = (dx: number, dy: number) => `a${r},${r},0,0,1,${dx},${dy}`;
    return [
      `M${x + r},${y}h${w - 2 * r}${corner(r, r)}v${h - 2 * r}${corner(-r, r)}`,
      `h${2 * r - w}${corner(-r, -r)}v${2 * r - h}${corner(r, -r)}Z`,
    ].join('');
  });
  return parse(d);
}

/** Stacks pieces, listed front to back, over `behind`. Each clears a gap around itself. */
function stackPieces(names: string, weight: Weight, behind?: Path): Path {
  const width = lineWidths[weight];
  const isSolid = weight === 'fill';
  const whole = names.split(' ').reduceRight((back: Path | undefined, name) => {
    const piece: Piece = required(pieces[name as keyof typeof pieces], `piece "${name}"`);
    const [line, ink, clear, cut, hole] = [piece.line, piece.ink, piece.clear, piece.cut, piece.hole].map(
      pathOf,
    );
    const shape = merged(pathOf(piece.shape));
    const clearance = unite(shape, ink, clear, stroke(shape, width + 2 * GAP), stroke(line, width + 2 * GAP));
    const marks = unite(stroke(cut, width), stroke(hole, width), isSolid ? hole : undefined);
    const drawn = unite(
      subtract(back, clearance),
      stroke(shape, width),
      stroke(line, width),
      ink,
      isSolid ? shape : marks,
    );
    return isSolid ? subtract(drawn, marks) : drawn;
  }, behind);
  return required(whole, `picture of "${names}"`);
}

function centred(path: Path) {
  const [left = 0, top = 0, right = 0, bottom = 0] = path.computeTightBounds();
  return svgpath(outlineOf(path)).translate((BOX - left - right) / 2, (BOX - top - bottom) / 2);
}

function read(set: keyof typeof sets, name: string) {
  const { icons, aliases } = sets[set];
  const { body } = required(icons[name] ?? icons[aliases?.[name]?.parent ?? ''], `icon "${name}"`);
  const d = [...body.matchAll(/ d="([^"]+)"/g)].map((match) => match[1]).join('');
  return svgpath(d).unarc(); // svgpath gets arcs wrong when it mirrors them
}

/** Material Symbols have one stroke width, so other weights add or subtract a stroke along the outline. */
function materialIcon(name: string, weight: Weight) {
  if (weight === 'fill') return read('material', `${name}-rounded`).scale(BOX / MATERIAL_BOX);
  const icon = read('material', `${name}-outline-rounded`).scale(BOX / MATERIAL_BOX);
  const path = merged(parse(icon.toString()));
  const change = lineWidths[weight] - MATERIAL_LINE_WIDTH;
  const edge = stroke(path, Math.abs(change));
  return svgpath(
    outlineOf(required(change > 0 ? unite(path, edge) : subtract(path, edge), `lines in "${name}"`)),
  );
}

function drawingOf(icon: string, weight: Weight) {
  const [set, name = ''] = icon.split(':');
  if (set === 'own') return centred(stackPieces(name, weight));
  if (set === 'ph') return read('ph', weight === 'regular' ? name : `${name}-${weight}`);
  return materialIcon(name, weight);
}

/** The outline of a picture as SVG path data, in a square of `BOX` units. */
export function glyphOutline({ icon, over, flip, scale = 1 }: Picture, weight: Weight): string {
  const middle = BOX / 2;
  const path = drawingOf(icon, weight)
    .translate(-middle, -middle)
    .scale(flip ? -scale : scale, scale)
    .translate(middle, middle)
    .toString();
  return over ? outlineOf(stackPieces(over, weight, parse(path))) : path;
}

/** Skia splits larger arcs into more curves. Serializing at 1/128 of the size keeps the font small. */
const DOWNSCALE = 128;

function pathData(path: Path): string {
  const shrink = [1 / DOWNSCALE, 0, 0, 0, 1 / DOWNSCALE, 0, 0, 0, 1];
  const small = new kit.PathBuilder(path).transform(shrink).snapshot();
  return svgpath(small.toSVGString()).scale(DOWNSCALE).toString();
}

/** Fonts use the non-zero fill rule, so a hole must wind opposite to the contour around it. */
function outlineOf(path: Path): string {
  const contours = pathData(merged(path)).split(/(?=M)/);
  const areas = contours.map(parse);
  return contours
    .map((contour, i) => {
      const segments = segmentsOf(contour);
      const [x = 0, y = 0] = segments[0]!.numbers;
      const isHole = areas.filter((area, k) => k !== i && area.contains(x, y)).length % 2 === 1;
      return isClockwise(segments) === isHole ? reversed(segments) : contour;
    })
    .join('');
}

type Segment = { command: string; numbers: number[] };

function segmentsOf(contour: string): Segment[] {
  const segments: Segment[] = [];
  svgpath(contour).iterate(([command, ...numbers]) => {
    if (command !== 'Z') segments.push({ command, numbers: numbers as number[] });
  });
  return segments;
}

const endOf = ({ numbers }: Segment) => numbers.slice(-2) as [number, number];

function isClockwise(segments: Segment[]): boolean {
  const points = segments.flatMap(({ numbers }) =>
    numbers.flatMap((x, i) => (i % 2 ? [] : [[x, numbers[i + 1]!] as const])),
  );
  const doubledArea = points.reduce((area, [x, y], i) => {
    const [lastX, lastY] = points.at(i - 1)!;
    return area + lastX * y - x * lastY;
  }, 0);
  return doubledArea > 0;
}

function reversed(segments: Segment[]): string {
  const back = segments.slice(1).map(({ command, numbers }, i) => {
    const controls: number[] = [];
    for (let k = numbers.length - 4; k >= 0; k -= 2) controls.push(numbers[k]!, numbers[k + 1]!);
    return command + [...controls, ...endOf(segments[i]!)].join(' ');
  });
  return `M${endOf(segments.at(-1)!).join(' ')}${back.reverse().join('')}Z`;
}
