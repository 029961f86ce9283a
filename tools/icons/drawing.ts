import svgpath from 'svgpath';
import type { ICON_PIXEL_SIZES } from '../../packages/design-system/icons/icon-sizes.ts';
import type { MulticolorRole } from '../../packages/design-system/icons/multicolor-palettes.ts';
import {
  capsule,
  box,
  cutOut,
  disc,
  polar,
  offsetPolygon,
  hook,
  union,
  type Position,
  polygon,
  type Shape,
} from './shapes.ts';

type DesignSize = (typeof ICON_PIXEL_SIZES)[number];

/**
 * In points: the gap that separates overlapping shapes, the width of lines, and the depth of the soft shade.
 * Small drawings have wide gaps and lines for their size, dots for snowflakes, and no shade.
 */
const details = {
  12: { gap: 0.8, line: 1.25, shade: 0 },
  16: { gap: 1, line: 1.5, shade: 0 },
  24: { gap: 1.25, line: 2, shade: 1.25 },
  32: { gap: 1.6, line: 2.5, shade: 1.75 },
};

/** A cloud's left edge, bottom edge and width. */
export type Cloud = { x: number; y: number; width: number };
export type CloudTone = 'fair' | 'grey' | 'storm';

/** The discs of a cloud: distance from its left and bottom edges, and radius, as fractions of its width. */
const puffs = {
  left: [0.215, 0.215, 0.215],
  top: [0.47, 0.355, 0.285],
  right: [0.795, 0.205, 0.205],
} as const;

function puff({ x, y, width }: Cloud, name: keyof typeof puffs, outset = 0): Shape {
  const [right, up, radius] = puffs[name];
  return disc([x + right * width, y - up * width], radius * width + outset);
}

function cloudShape(cloud: Cloud, outset = 0): Shape {
  const { x, y, width } = cloud;
  const bottom = box(x + 0.215 * width, y - 0.3 * width, x + 0.795 * width, y + outset);
  return union([
    puff(cloud, 'left', outset),
    puff(cloud, 'top', outset),
    puff(cloud, 'right', outset),
    bottom,
  ]);
}

/** A colour of the palettes, or the brand's colours from top to bottom. */
type Colour = MulticolorRole | 'gradient';

/** The angles of a sun's rays. */
export const rays = {
  allRound: [0, 45, 90, 135, 180, 225, 270, 315],
  aboveHorizon: [18, 54, 90, 126, 162],
  behindCloud: [-45, 0, 45, 90, 135],
};

/** A rain streak: its horizontal position under the cloud, its start and its end, all from 0 to 1. */
export type Drop = [across: number, top: number, bottom: number];

/** Minifies path data: no leading zeros, no spaces before commands. */
const minify = (path: string) => path.replace(/(?<!\d)0\./g, '.').replace(/ (?=[a-z])/g, '');

/**
 * A weather icon, made of flat shapes on a square of 24 units, whatever its size.
 * Light comes from the upper right: sun and moon sit there, shade lies at the lower left, rain leans away.
 */
export class Drawing {
  readonly size: DesignSize;
  readonly gap: number;
  readonly line: number;
  readonly isSmall: boolean;
  /** One point on the screen, in drawing units. */
  private readonly point: number;
  private readonly shade: number;
  private readonly layers: { shape: Shape; colour: Colour }[] = [];

  constructor(size: DesignSize) {
    const { gap, line, shade } = details[size];
    this.size = size;
    this.isSmall = size < 24;
    this.point = 24 / size;
    this.gap = gap * this.point;
    this.line = line * this.point;
    this.shade = shade * this.point;
  }

  fill(shape: Shape, colour: Colour): this {
    this.layers.push({ shape, colour });
    return this;
  }

  /** Subtracts a shape from all earlier layers. */
  cut(hole: Shape): this {
    for (const layer of this.layers) layer.shape = cutOut(layer.shape, hole);
    return this;
  }

  /** Snaps a y coordinate to whole points, so that horizontal edges are sharp. */
  snap(y: number): number {
    return Math.round(y / this.point) * this.point;
  }

  cloud(place: Cloud, tone: CloudTone): this {
    const cloud = { ...place, y: this.snap(place.y) };
    const shape = cloudShape(cloud);
    this.cut(cloudShape(cloud, this.gap)).fill(shape, tone);
    if (!this.shade) return this;
    const { x, y, width } = cloud;
    const lit = cloudShape({ x: x + this.shade, y: y - this.shade, width });
    const top = box(x, y - width, x + width, y - width * 0.4);
    return this.fill(cutOut(shape, lit.unite(top)), `${tone}Shade`);
  }

  farCloud(place: Cloud): this {
    const cloud = { ...place, y: this.snap(place.y) };
    return this.cut(cloudShape(cloud, this.gap)).fill(cloudShape(cloud), 'back');
  }

  /** `outerRadius` is the distance from the middle to the tips of the rays. */
  sun([x, y]: Position, outerRadius: number, angles: number[], colour: 'sun' | 'dusk' = 'sun'): this {
    const width = this.line * (outerRadius < 9 ? 0.85 : 1);
    const length = Math.max(width * 1.05, outerRadius * 0.29);
    const radius = outerRadius - length - Math.max(this.gap, outerRadius * 0.16);
    this.fill(disc([x, y], radius), colour);
    for (const angle of angles) {
      const root = polar([x, y], outerRadius - length + width / 2, angle);
      const tip = polar([x, y], outerRadius - width / 2, angle);
      this.fill(capsule(root, tip, width), colour === 'sun' ? 'ray' : colour);
    }
    return this;
  }

  /** The half of a sun above the horizon. */
  risingSun(
    x: number,
    horizon: number,
    outerRadius: number,
    angles: number[],
    colour?: 'sun' | 'dusk',
  ): this {
    const y = this.snap(horizon);
    return this.sun([x, y], outerRadius, angles, colour).cut(box(0, y, 24, 24));
  }

  moon([x, y]: Position, radius: number): this {
    const bite = (depth: number) => disc([x - radius * 0.52, y - radius * 0.34], radius * 0.86 + depth);
    const crescent = cutOut(disc([x, y], radius), bite(0));
    this.fill(crescent, 'moon');
    return this.shade ? this.fill(crescent.intersect(bite(this.shade * 0.9)), 'moonShade') : this;
  }

  star(centre: Position, radius: number): this {
    const points = Array.from({ length: 8 }, (_, i) => polar(centre, i % 2 ? radius * 0.42 : radius, i * 45));
    return this.fill(polygon(points), 'moon');
  }

  /** A position in the space under a cloud, for a shape of the given height. */
  private under({ x, y, width }: Cloud, [across, down]: Position, height: number): Position {
    const top = this.snap(y) + this.gap + height / 2;
    const bottom = 23.4 - height / 2;
    return [x + across * width, top + down * (bottom - top)];
  }

  /** Streaks that slant away from the light. */
  rain(cloud: Cloud, drops: Drop[]): this {
    for (const [across, top, bottom] of drops) {
      const start = this.under(cloud, [across, top], this.line);
      const end = this.under(cloud, [across, bottom], this.line);
      this.fill(capsule(start, [end[0] - (end[1] - start[1]) * 0.34, end[1]], this.line), 'rain');
    }
    return this;
  }

  snow(cloud: Cloud, places: Position[]): this {
    const radius = this.isSmall ? this.line * 0.62 : 2.3;
    for (const place of places) this.flake(this.under(cloud, place, 2 * radius), radius);
    return this;
  }

  flake(centre: Position, radius: number): this {
    if (this.isSmall && radius < 3) return this.fill(disc(centre, radius), 'snow');
    const arms = [30, 90, 150].map((angle) => {
      const width = Math.min(this.line * 0.5, radius * 0.4);
      const outerRadius = radius - width / 2;
      return capsule(polar(centre, outerRadius, angle), polar(centre, -outerRadius, angle), width);
    });
    return this.fill(union(arms), 'snow');
  }

  /** Wedges that hang from a cloud, by position and length. */
  icicles(cloud: Cloud, wedges: [across: number, length: number][]): this {
    const width = this.line * 0.7;
    for (const [across, length] of wedges) {
      const [x, y] = this.under(cloud, [across, 0], 2 * width);
      const wedge = polygon([
        [x - width, y],
        [x + width, y],
        [x + width * 0.2, y + length],
        [x - width * 0.2, y + length],
      ]);
      this.fill(union([wedge, disc([x, y], width), disc([x, y + length], width * 0.2)]), 'ice');
    }
    return this;
  }

  bolt([x, y]: Position): this {
    const height = 23.4 - y;
    const corners: Position[] = [
      [0.5, 0],
      [0.02, 0.58],
      [0.36, 0.58],
      [0.2, 1],
      [0.8, 0.4],
      [0.45, 0.4],
      [0.72, 0],
    ];
    const bolt = corners.map(([across, down]): Position => [x + across * height * 0.86, y + down * height]);
    return this.cut(offsetPolygon(bolt, this.gap * 0.9)).fill(offsetPolygon(bolt, 0.25), 'bolt');
  }

  /** Horizontal lines, by their ends and the y of their centre. */
  bars(lines: [left: number, right: number, y: number][], colour: MulticolorRole = 'mist'): this {
    for (const [left, right, y] of lines) {
      const level = this.snap(y - this.line / 2) + this.line / 2;
      const inset = this.line / 2;
      this.fill(capsule([left + inset, level], [right - inset, level], this.line), colour);
    }
    return this;
  }

  /** A line of wind that ends in a curl, upward or downward. */
  gust(left: number, right: number, y: number, radius: number, turn: 'up' | 'down'): this {
    const level = this.snap(y - this.line / 2) + this.line / 2;
    return this.fill(hook([left + this.line / 2, level], right, radius, turn, this.line), 'mist');
  }

  /** The layers as SVG, neighbours of one colour as one path. A colour is the name of its role, followed by "@". */
  markup(): string {
    const paths: { colour: Colour; data: string }[] = [];
    for (const { shape, colour } of this.layers) {
      if (shape.isEmpty()) continue;
      const { left, top, right, bottom } = shape.bounds;
      if (Math.min(left, top) < 0 || Math.max(right, bottom) > 24)
        throw new Error(`${colour} exceeds the view box: ${shape.bounds.toString()}`);
      const last = paths.at(-1);
      if (last?.colour === colour) last.data += shape.pathData;
      else paths.push({ colour, data: shape.pathData });
    }
    return paths
      .map(({ colour, data }) => {
        const path = minify(
          svgpath(data)
            .scale(1 / this.point)
            .rel()
            .round(2)
            .toString(),
        );
        if (colour !== 'gradient') return `<path fill="${colour}@" d="${path}"/>`;
        return `<path fill="url(#g)" d="${path}"/>${this.gradient()}`;
      })
      .join('');
  }

  private gradient(): string {
    const stops = '<stop stop-color="brandTop@"/><stop offset="1" stop-color="brandFoot@"/>';
    const line = `x1="0" y1="0" x2="0" y2="${this.size}" gradientUnits="userSpaceOnUse"`;
    return `<defs><linearGradient id="g" ${line}>${stops}</linearGradient></defs>`;
  }
}
