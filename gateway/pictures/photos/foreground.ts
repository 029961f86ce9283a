/*
 * Paints a dark bank with grass and plants over a frame, highest at the left. `paintForeground`
 * derives a shadow and a lit colour from the atmosphere and gives them to a brush, which does all
 * the drawing, so plants deal only in positions and a `lit` value. Bank, grass and plants from far
 * to near follow in this order, because later strokes cover earlier ones. They share one random
 * sequence, so an extra draw changes what comes after it.
 */
import { clamp, mix, smoothstep } from '../../model/math.ts';
import { createRandom, type Random } from '../../model/noise.ts';
import type { Atmosphere } from './atmosphere.ts';
import { forEachPixelInRadius, type Colour, type FrameBuffer } from './frame-buffer.ts';
import { fractalNoise, sample } from './textures.ts';

/** A dark silhouette at the lower left: it frames the view, and gives the white temperature text its contrast. */
export type Foreground = 'conifers' | 'broadleaves' | 'palms' | 'rocks';

const edgeNoise = fractalNoise({ seed: 61, size: 512, cells: 8, octaves: 6, gain: 0.55 });

type Brush = {
  /** A tapering line. `lit` blends from the shadow colour (0) to the lit one (1). */
  line: (x: number, y: number, toX: number, toY: number, thickness: number, lit: number) => void;
  disc: (x: number, y: number, radius: number, lit: number) => void;
};

function brushOn({ view, light, distance }: FrameBuffer, dark: Colour, bright: Colour): Brush {
  // Light is blended by `share`, but depth is not: a touched pixel counts as 1 metre away.
  const blendPixel = (pixel: number, share: number, lit: number) => {
    for (let k = 0; k < 3; k++) {
      light[pixel * 3 + k]! += (mix(dark[k]!, bright[k]!, lit) - light[pixel * 3 + k]!) * share;
    }
    distance[pixel] = 1;
  };
  // Without the bounds check, a column beyond the right edge would land in the next row.
  const blendAt = (x: number, y: number, share: number, lit: number) => {
    if (x >= 0 && y >= 0 && x < view.width && y < view.height) blendPixel(y * view.width + x, share, lit);
  };
  // Each pixel's share is its overlap with the span: centre 10.5 and half 1 cover 9.5 to 11.5, so
  // pixels 9, 10 and 11 get 0.5, 1 and 0.5.
  const fillSpan = (centre: number, half: number, paint: (position: number, share: number) => void) => {
    for (let at = Math.floor(centre - half); at <= centre + half; at++) {
      paint(at, clamp(Math.min(at + 1, centre + half) - Math.max(at, centre - half)));
    }
  };
  return {
    line: (x, y, toX, toY, thickness, lit) => {
      // Steps along the longer axis and fills across it, which leaves no gaps at any angle.
      // `length` is at least 1, so a line without extent doesn't divide by zero.
      const steep = Math.abs(toY - y) > Math.abs(toX - x);
      const length = Math.max(1, Math.ceil(steep ? Math.abs(toY - y) : Math.abs(toX - x)));
      for (let step = 0; step <= length; step++) {
        const share = step / length;
        const half = (thickness * (1 - share * 0.7)) / 2;
        const atX = mix(x, toX, share);
        const atY = mix(y, toY, share);
        if (steep) fillSpan(atX, half, (column, part) => blendAt(column, Math.floor(atY), part, lit));
        else fillSpan(atY, half, (row, part) => blendAt(Math.floor(atX), row, part, lit));
      }
    },
    disc: (x, y, radius, lit) =>
      forEachPixelInRadius(view, x, y, radius + 0.5, (pixel, away) =>
        blendPixel(pixel, clamp(radius + 0.5 - away), lit),
      ),
  };
}

type Plant = (brush: Brush, random: Random, x: number, foot: number, height: number) => void;

/** Whorls of drooping branches, each hung with needles. */
const conifer: Plant = (brush, random, x, foot, height) => {
  const top = foot - height;
  const lean = (random() - 0.5) * 0.03;
  const slim = 0.17 + random() * 0.05;
  const needle = Math.max(2.2, height * 0.022);
  brush.line(x, foot, x + lean * height, top, height * 0.022, 0);
  // Whorls are at least 2.6 pixels apart: a tree of 100 pixels gets 39, and from about 217 pixels
  // up the number stays at 84.
  const whorls = Math.ceil(height / Math.max(2.6, height * 0.012));
  for (let whorl = 0; whorl < whorls; whorl++) {
    const down = whorl / whorls;
    const y = top + height * down;
    const centre = x + lean * height * (1 - down);
    for (const side of [-1, 1]) {
      // The needle term keeps the reach above zero at the very top, where `down` is 0, so `count`
      // can't be 0 and `out` stays finite.
      const reach = height * slim * down ** 0.82 * (0.55 + random() * 0.6) + needle * 0.4;
      const droop = reach * (0.12 + 0.42 * down + random() * 0.16);
      const count = Math.ceil(reach / (needle * 0.34));
      for (let i = 0; i <= count; i++) {
        const out = i / count;
        const atX = centre + side * reach * out;
        const atY = y + droop * out ** 1.4;
        const lit = clamp((side > 0 ? 0.12 + out * 0.5 : out * 0.16) * random() * 1.4);
        const hang = needle * (1.25 - out * 0.6) * (0.6 + random() * 0.7);
        brush.line(
          atX,
          atY,
          atX + side * hang * (0.35 + random() * 0.5),
          atY + hang,
          Math.max(1, needle * 0.22),
          lit,
        );
      }
    }
  }
};

/** A round crown of leaves on forking branches. */
const broadleaf: Plant = (brush, random, x, foot, height) => {
  const tips: [number, number][] = [];
  // An angle of 0 points straight up. A child has at most 0.78 of its parent's length, so the
  // recursion ends: from 0.22 of the height, even a chain of middle forks drops below 0.04 after
  // seven steps.
  const grow = (fromX: number, fromY: number, angle: number, length: number, thickness: number): void => {
    const toX = fromX + Math.sin(angle) * length;
    const toY = fromY - Math.cos(angle) * length;
    brush.line(fromX, fromY, toX, toY, thickness, 0.05);
    // Short branches that still fork count as tips too, so leaves fill the crown and not only its
    // rim.
    if (length < height * 0.12) tips.push([toX, toY]);
    if (length < height * 0.04) return;
    const forks = 3;
    for (let fork = 0; fork < forks; fork++) {
      const turn = (fork - 1) * (0.62 + random() * 0.3) + (random() - 0.5) * 0.35;
      const share = fork === 1 ? 0.78 : 0.5 + random() * 0.2;
      grow(toX, toY, angle * 0.85 + turn, length * share, thickness * (fork === 1 ? 0.7 : 0.5));
    }
  };
  grow(x, foot, (random() - 0.5) * 0.1, height * 0.22, height * 0.04);
  const crown = foot - height * 0.6;
  const leaf = Math.max(0.9, height * 0.0034);
  for (const [tipX, tipY] of tips) {
    for (let i = 0; i < 38; i++) {
      const angle = random() * 2 * Math.PI;
      const out = Math.sqrt(random()) * height * 0.05;
      const atX = tipX + Math.cos(angle) * out;
      const atY = tipY + Math.sin(angle) * out * 0.8;
      const sunny = 0.24 + ((atX - x) * 0.9 + (crown - atY)) / height;
      brush.disc(atX, atY, leaf * (0.7 + random() * 0.7), clamp(sunny * (0.25 + random() * 0.75)));
    }
  }
};

/** A bent trunk with a head of feathered leaves. */
const palm: Plant = (brush, random, x, foot, height) => {
  const lean = 0.1 + random() * 0.22;
  const headX = x + lean * height;
  const headY = foot - height;
  for (let down = 0; down < height; down++) {
    const up = 1 - down / height;
    // Leaf scars form rings on the trunk.
    const ring = 0.12 + 0.1 * ((down / (height * 0.03)) % 1);
    // `up` is 0 at the foot and 1 at the head, so the trunk starts at `x` and its bend meets the
    // fronds at `headX`.
    brush.disc(x + lean * height * up ** 1.7, headY + down, height * (0.015 - 0.005 * up), ring);
  }
  const strand = Math.max(1, height * 0.0055);
  for (let frond = 0; frond < 30; frond++) {
    // The half step keeps `outward` off 0 even for the two middle fronds, so `away` is either -1
    // or 1.
    const outward = ((frond + 0.5) / 15 - 1) * (0.85 + random() * 0.3);
    const rise = 0.15 + random() * 0.95 + (1 - Math.abs(outward)) * 0.35;
    const reach = height * 0.36;
    const away = Math.sign(outward);
    for (let i = 0; i < 56; i++) {
      const out = i / 56;
      const atX = headX + outward * reach * out;
      // The frond rises first, then the higher power wins: towards `out` 1 a `rise` of 0.5 gives
      // 0.5 - 0.85, so the tip hangs about 0.35 of the reach below the head.
      const atY = headY - reach * (rise * out - (0.5 + rise * 0.7) * out ** 2.1);
      const leaf = height * 0.085 * Math.sin(Math.PI * (0.1 + out * 0.86));
      const lit = clamp((outward > 0 ? 0.5 : 0.2) * random() + rise * 0.12);
      brush.line(atX, atY, atX + away * leaf * 0.5, atY + leaf * 0.8, strand, lit);
      brush.line(atX, atY, atX + away * leaf * 0.85, atY - leaf * 0.3, strand, lit);
    }
  }
};

const grass: Plant = (brush, random, x, foot, height) => {
  brush.line(
    x,
    foot,
    x + (random() - 0.3) * height * 0.7,
    foot - height,
    Math.max(1, height * 0.08),
    random() * 0.35,
  );
};

/**
 * `height`, `slope` and `grassHeight` are fractions of the picture's height. Without a `plant`,
 * only bank and grass are drawn.
 */
type Vegetation = { plant?: Plant; count: number; height: number; slope: number; grassHeight: number };

const vegetation: Record<Foreground, Vegetation> = {
  conifers: { plant: conifer, count: 15, height: 0.36, slope: 0.2, grassHeight: 0.012 },
  broadleaves: { plant: broadleaf, count: 3, height: 0.38, slope: 0.15, grassHeight: 0.016 },
  palms: { plant: palm, count: 3, height: 0.4, slope: 0.14, grassHeight: 0.02 },
  rocks: { count: 0, height: 0, slope: 0.24, grassHeight: 0.004 },
};

export function paintForeground(
  frame: FrameBuffer,
  kind: Foreground,
  atmosphere: Atmosphere,
  seed: number,
): void {
  const { width, height } = frame.view;
  const { plant, count, height: tall, slope, grassHeight } = vegetation[kind];
  const random = createRandom(seed + 900);
  const dark: Colour = [
    atmosphere.ambient[0] * 0.02,
    atmosphere.ambient[1] * 0.028,
    atmosphere.ambient[2] * 0.024,
  ];
  const leaves: Colour = atmosphere.hasSnowCover ? [0.5, 0.52, 0.55] : [0.055, 0.08, 0.03];
  const lit = (k: 0 | 1 | 2) =>
    leaves[k] * (atmosphere.sun[k] * atmosphere.direct * 0.8 + atmosphere.ambient[k]);
  const brush = brushOn(frame, dark, [lit(0), lit(1), lit(2)]);
  const span = width * 0.62;
  // The row of the bank's upper edge at a column. For conifers it runs, bumps aside, from 0.8 of
  // the height at the left to the bottom of the picture at `span`.
  const bank = (x: number) => {
    const share = x / span;
    const bumps = sample(edgeNoise, (x / height) * 160 + seed * 31, 7) * 0.07;
    return height * (0.8 + slope * share ** 1.5 + bumps * (1 - share * 0.5));
  };
  for (let x = 0; x < width; x++) {
    const top = bank(x);
    for (let y = Math.floor(top); y < height; y++) {
      const rough = sample(edgeNoise, x * 0.5, y * 0.9) * 0.3;
      // At whole coordinates a disc of radius 0.5 colours just its own pixel, since the neighbours
      // are 1 away and get a share of 0. The light fades out over a tenth of the picture's height
      // below the edge.
      brush.disc(x, y, 0.5, clamp((0.1 + rough) * smoothstep(height * 0.1, 0, y - top)));
    }
  }
  for (let x = 0; x < width; x += 1.3)
    grass(brush, random, x, bank(x) + 3, height * grassHeight * (0.4 + random()));
  const places = Array.from({ length: count }, () => ({
    out: random() ** 1.5,
    size: 0.65 + random() * 0.4,
    near: random(),
  }));
  for (const { out, size, near } of places.toSorted((a, b) => a.near - b.near)) {
    // Plants shrink to the right: a conifer of `size` 1 is 0.36 of the picture's height at `out` 0
    // and about 0.14 at `out` 1. Nearer ones stand lower on the bank.
    const x = (out * 0.72 - 0.03) * span;
    plant?.(brush, random, x, bank(x) + near * height * 0.05, height * tall * size * (1 - out * 0.62));
  }
}
