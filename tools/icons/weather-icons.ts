/*
 * Maps icon names to functions that draw each icon on a 24-unit square. A function receives a
 * Drawing whose steps change it in place, so the order of calls is the order of the layers: sun or
 * moon first, clouds over them, then what falls or blows. The weather scenes share one recipe,
 * which also hands the cloud on so that rain, snow and lightning can be placed from it. Gaps and
 * line widths come from the Drawing, so shapes adapt to it.
 */
import type { MulticolorIconName } from '../../packages/design-system/icons/multicolor-names.ts';
import type { MulticolorRole } from '../../packages/design-system/icons/multicolor-palettes.ts';
import { type Cloud, type CloudTone, type Drawing, type Drop, rays } from './drawing.ts';
import pieces from './glyph-pieces.json' with { type: 'json' };
import {
  capsule,
  box,
  cutOut,
  disc,
  polar,
  union,
  outlines,
  oval,
  type Position,
  type Shape,
} from './shapes.ts';

type Draw = (drawing: Drawing) => Drawing;
type Light = 'sun' | 'moon' | 'none';
type Weather = (drawing: Drawing, cloud: Cloud) => Drawing;

/** A cloud with weather under it, and sun or moon behind it. `bottom` is its lower edge. */
const weather =
  (light: Light, tone: CloudTone, bottom: number, drawPrecipitation: Weather, scale = 1): Draw =>
  (d) => {
    // Without a light the cloud is wide and centred: 19.6 puts it from 2.2 to 21.8. With one it
    // runs from 1 to 16.6, which leaves the upper right to the sun or moon.
    const width = (light === 'none' ? 19.6 : 15.6) * scale;
    const cloud = { x: light === 'none' ? 12 - width / 2 : 1, y: bottom, width };
    if (light === 'sun') d.sun([16.4, 7.4], 7, rays.behindCloud);
    if (light === 'moon') d.moon([16, 7.2], 5.6);
    return drawPrecipitation(d.cloud(cloud, tone), cloud);
  };

/**
 * Places are fractions of the cloud's width, so one pattern fits both widths: 0.5 lies at 12 under
 * the wide cloud and at 8.8 under the narrow one.
 */
const rain =
  (...drops: Drop[]): Weather =>
  (d, cloud) =>
    d.rain(cloud, drops);

const snow =
  (...places: Position[]): Weather =>
  (d, cloud) =>
    d.snow(cloud, places);

const steadyRain = rain([0.3, 0, 0.8], [0.58, 0.2, 1], [0.86, 0, 0.8]);
const drizzle = rain([0.28, 0, 0.28], [0.55, 0.4, 0.68], [0.82, 0, 0.28]);
const sprinkle = rain([0.4, 0, 0.3], [0.72, 0.4, 0.7]);
const heavyRain: Weather = (d, cloud) => {
  // Four drops need a cloud at least 18 wide: the 19.6 cloud gets them, the 15.6 one gets three,
  // and a small drawing gets three at either width.
  const places = d.isSmall || cloud.width < 18 ? [0.32, 0.6, 0.88] : [0.22, 0.45, 0.68, 0.91];
  const drops = places.map((across): Drop => [across, 0, 1]);
  return d.rain(cloud, drops);
};
const steadySnow = snow([0.19, 0.1], [0.5, 0.8], [0.81, 0.1]);
const flurries = snow([0.34, 0.1], [0.7, 0.7]);
/**
 * Anchored 3.8 left of the cloud's middle and 3.6 above its lower edge: [8.2, 11.4] for the
 * centred cloud with its edge at 15.
 */
const lightning: Weather = (d, { x, y, width }) => d.bolt([x + width / 2 - 3.8, y - 3.6]);
const thunderstorm: Weather = (d, cloud) => {
  // Turns distances from the cloud's middle into fractions of its width, so the drops keep their
  // distance from the bolt: -5.6 becomes 0.21 under a 19.6 cloud and 0.14 under a 15.6 one.
  const drops = [-5.6, 7.3].map((x): Drop => [0.5 + x / cloud.width, 0, 0.85]);
  return lightning(d.rain(cloud, drops), cloud);
};
const wind: Weather = (d) => d.bars([[1.6, 9.8, 16.2]]).gust(1.6, 15.6, 21, 2.5, 'up');

/** A moon phase: `light` returns the lit part of the disc. */
const phase =
  (light: (moon: Shape) => Shape): Draw =>
  (d) => {
    // The dark disc goes down first and the lit part over it. Paper's boolean operations return
    // new shapes, so the halves and the bulge below can be shared by the phases.
    const moon = disc([12, 12], 9.5);
    return d.fill(moon, 'night').fill(light(moon), 'lit');
  };
const rightHalf = box(12, 0, 24, 24);
const leftHalf = box(0, 0, 12, 24);
/**
 * As tall as the moon but half as wide, with its sides at 7.25 and 16.75. Subtracted from a half
 * it leaves a crescent 4.75 wide; united with one it gives a gibbous moon 14.25 wide.
 */
const bulge = oval([12, 12], 9.5, 19);

const horizon =
  (colour: 'sun' | 'dusk', arrowTip: number, arrowEnd: number): Draw =>
  (d) => {
    const bottom = 18;
    // y grows downward, so a tip with the smaller y points up and its wings slope down: for the
    // sunrise from 2.8 to 5.6.
    const wing = arrowTip < arrowEnd ? 2.8 : -2.8;
    const arrow = [
      capsule([12, arrowTip], [12, arrowEnd], d.line),
      capsule([12, arrowTip], [9.2, arrowTip + wing], d.line),
      capsule([12, arrowTip], [14.8, arrowTip + wing], d.line),
    ];
    // The rays leave out 90 degrees, where the arrow stands.
    return d
      .risingSun(12, bottom, 9.4, [18, 54, 126, 162], colour)
      .fill(union(arrow), colour)
      .bars([[1.6, 22.4, bottom + d.gap + d.line / 2]], 'ground');
  };

/** Cuts horizontal gaps into the icon from `top` down. */
function slats(d: Drawing, top: number): Drawing {
  // One step is a cut and the strip left under it: with gap and line both 2, cuts of 1.7 repeat
  // every 3.8 and leave strips of 2.1.
  const step = d.gap + d.line * 0.9;
  for (let y = top; y < 23; y += step) d.cut(box(0, y, 24, y + d.gap * 0.85));
  return d;
}

/**
 * Left end, right end and height of each bar. The first two share a height and form one broken
 * line.
 */
const fogBank: [number, number, number][] = [
  [2, 18, 16.6],
  [19.4, 22, 16.6],
  [5.4, 22, 20.6],
];

function thermometer(d: Drawing, colour: MulticolorRole, level: number): Drawing {
  // Glass, clearance and liquid are one outline at three sizes. The clearance is cut before the
  // liquid is filled, or it would remove the liquid too. A smaller `level` is a higher column: 7
  // for hot, 13.4 for cold.
  const column = (top: number, width: number, bulb: number) =>
    union([capsule([8, top], [8, 17], width), disc([8, 17.6], bulb)]);
  return d
    .fill(column(4.6, 5.8, 4.5), 'glass')
    .cut(column(level, 2.4 + d.gap, 2.4 + d.gap * 0.6))
    .fill(column(level, 2.3, 2.4), colour);
}

function snowflake(d: Drawing): Drawing {
  const arms = [30, 90, 150, 210, 270, 330].flatMap((angle) => {
    const knot = polar([12, 12], 5.4, angle);
    return [
      capsule([12, 12], polar([12, 12], 9.6, angle), d.line),
      capsule(knot, polar(knot, 3.2, angle + 48), d.line),
      capsule(knot, polar(knot, 3.2, angle - 48), d.line),
    ];
  });
  return d.fill(union(arms), 'ice');
}

/** Each arm lies between two circles: one is tangent to the ring, the other meets it at the arm's tip. */
function hurricane(d: Drawing): Drawing {
  // For the right arm the circles end at 23 and 22.1; the small disc around 22.55 fills just that
  // width and rounds the tip. `side` moves the arm to the other side and the other half, so both
  // curl the same way.
  const arm = (side: 1 | -1) =>
    disc([12 + side * 2.5, 12], 8.5)
      .subtract(disc([12 + side * 3.1, 12], 7))
      .intersect(side === 1 ? box(0, 0, 24, 12) : box(0, 12, 24, 24))
      .unite(disc([12 + side * 10.55, 12], 0.45));
  const whirl = cutOut(union([disc([12, 12], 6), arm(1), arm(-1)]), disc([12, 12], 2.3));
  whirl.rotate(20);
  return d.fill(whirl, 'mist');
}

/** The brand marks have two parts on a 256-unit square, moved apart to match the gap of the other icons. */
const mark =
  (name: 'mark-tile' | 'mark-rise', colour: MulticolorRole | 'gradient', away: Position): Draw =>
  (d) => {
    const parts = outlines(pieces[name].shape, 24 / 256);
    // The first part moves against `away` and the other along it, each by half of what the gap
    // exceeds 1.25: a gap of 1.75 gives 0.25 times `away`. The outlines are parsed anew for each
    // drawing, so the shifts do not add up.
    parts.forEach((part, i) => {
      const distance = ((i ? 1 : -1) * (d.gap - 1.25)) / 2;
      part.translate([away[0] * distance, away[1] * distance]);
    });
    return d.fill(union(parts), colour);
  };

/**
 * The Record type turns a name without a drawing into a type error.
 */
export const weatherIcons: Record<MulticolorIconName, Draw> = {
  Sun: (d) => d.sun([12, 12], 11, rays.allRound),
  HalfSun: (d) => d.risingSun(12, 17, 11, rays.aboveHorizon),
  Night: (d) => d.moon([12.6, 12], 9.4).star([7.2, 7.6], 2.7),
  CrescentMoon: (d) => d.moon([11.4, 12], 9.6),
  Cloud: (d) => d.cloud({ x: 1.2, y: 19, width: 21.6 }, 'fair'),
  CloudDay: (d) => d.sun([16.2, 8.2], 7.4, rays.behindCloud).cloud({ x: 0.8, y: 20.6, width: 18.6 }, 'fair'),
  CloudNight: (d) => d.moon([16.4, 8.6], 6.2).cloud({ x: 1, y: 20.6, width: 18.6 }, 'fair'),
  PartlySunny: (d) =>
    d.sun([14, 9.6], 9, [-45, 0, 45, 90, 135, 180]).cloud({ x: 1, y: 21, width: 14.6 }, 'fair'),
  PartlyCloudyNight: (d) => d.moon([14, 9.8], 7.8).cloud({ x: 1.4, y: 21, width: 14.6 }, 'fair'),
  IntermittentCloudsSunny: (d) =>
    d
      .sun([12.6, 8], 7.4, [0, 45, 90, 135, 180])
      .farCloud({ x: 11.4, y: 17.6, width: 11.8 })
      .cloud({ x: 0.8, y: 21.4, width: 15.8 }, 'fair'),
  IntermittentCloudsNight: (d) =>
    d
      .moon([13.4, 6.2], 5.3)
      .farCloud({ x: 11.4, y: 18.6, width: 11.8 })
      .cloud({ x: 0.8, y: 21.4, width: 15.8 }, 'fair'),
  MostlyCloudyNight: (d) =>
    d
      .moon([17.8, 7.4], 5)
      .farCloud({ x: 8.6, y: 15, width: 13.6 })
      .cloud({ x: 1, y: 20.6, width: 18.4 }, 'fair'),
  Dreary: (d) => d.farCloud({ x: 8, y: 14.6, width: 15 }).cloud({ x: 1, y: 20.4, width: 18.6 }, 'grey'),

  Rain: weather('none', 'grey', 15, steadyRain),
  RainDay: weather('sun', 'fair', 15, steadyRain),
  RainNight: weather('moon', 'fair', 15, steadyRain),
  Drizzle: weather('none', 'fair', 15.4, drizzle),
  SprinkleDay: weather('sun', 'fair', 15.4, sprinkle),
  SprinkleNight: weather('moon', 'fair', 15.4, sprinkle),
  HeavyRain: weather('none', 'storm', 14, heavyRain),
  HeavyRainDay: weather('sun', 'storm', 14.4, heavyRain),
  HeavyRainNight: weather('moon', 'storm', 14.4, heavyRain),
  Lightning: weather('none', 'storm', 15, lightning),
  LightningDay: weather('sun', 'storm', 15, lightning),
  LightningNight: weather('moon', 'storm', 15, lightning),
  HeavyRainLightning: weather('none', 'storm', 14.6, thunderstorm),
  HeavyRainLightningDay: weather('sun', 'storm', 14.6, thunderstorm),
  HeavyRainLightningNight: weather('moon', 'storm', 14.6, thunderstorm),
  Snow: weather('none', 'grey', 14, steadySnow),
  SnowDay: weather('sun', 'grey', 14.4, steadySnow),
  SnowNight: weather('moon', 'grey', 14.4, steadySnow),
  PartlyFlurries: weather('sun', 'fair', 14.4, flurries),
  PartlyNightFlurries: weather('moon', 'fair', 14.4, flurries),
  Sleet: weather('none', 'grey', 14, (d, cloud) =>
    d
      .rain(cloud, [
        [0.26, 0, 0.9],
        [0.9, 0, 0.9],
      ])
      .snow(cloud, [[0.5, 0.5]]),
  ),
  Ice: weather('none', 'grey', 14, (d, cloud) =>
    d.icicles(cloud, [
      [0.2, 3],
      [0.4, 5.6],
      [0.6, 3.8],
      [0.8, 2.2],
    ]),
  ),
  WindCloud: weather('none', 'fair', 12.6, wind, 0.9),
  WindCloudDay: weather('sun', 'fair', 12.6, wind, 0.9),
  WindCloudNight: weather('moon', 'fair', 12.6, wind, 0.9),
  Fog: weather('none', 'fair', 13, (d) => d.bars(fogBank)),
  FogDay: (d) => d.risingSun(12, 14, 10.8, rays.aboveHorizon).bars(fogBank),
  // The moon reaches down to 17.2, past the first bars at 16.6, so it is cut off at 14 before they
  // are drawn; a later cut would take the bars as well.
  FogNight: (d) =>
    d
      .moon([12.4, 9.4], 7.8)
      .cut(box(0, 14, 24, 24))
      .bars(fogBank),

  HazeDay: (d) => slats(d.sun([12, 13.4], 11, rays.aboveHorizon), 14.6),
  HazeNight: (d) => slats(d.moon([11.4, 12], 9.6), 13.2),
  Wind: (d) => d.gust(1.6, 10, 8.4, 2.7, 'up').gust(1.6, 18.6, 13, 3, 'up').gust(5, 13, 17.6, 2.2, 'down'),
  Tornado: (d) => {
    // The rows share one snapped step, so they stay evenly spaced around 12: a step of 4 gives 4,
    // 8, 12, 16 and 20.
    const step = d.snap(4);
    return d.bars([
      [2, 22, 12 - 2 * step],
      [4.6, 19.6, 12 - step],
      [7.6, 18.4, 12],
      [9, 16, 12 + step],
      [8.4, 12.6, 12 + 2 * step],
    ]);
  },
  Hurricane: hurricane,
  Snowflake: snowflake,
  Sunrise: horizon('sun', 2.8, 8),
  Sunset: horizon('dusk', 8, 2.8),
  Dusk: (d) =>
    d.risingSun(12, 15, 10.4, rays.aboveHorizon, 'dusk').bars(
      [
        [2, 22, 17.6],
        [6.4, 17.6, 21.6],
      ],
      'afterglow',
    ),
  // The hole's radius exceeds the dark disc's by 0.2 plus a fifth of the gap, which leaves a clear
  // ring around the disc.
  Eclipse: (d) =>
    d
      .sun([12, 12], 11, rays.allRound)
      .cut(disc([11, 13], 4.8 + d.gap * 0.2))
      .fill(disc([11, 13], 4.6), 'night'),
  Hot: (d) => thermometer(d, 'hot', 7).sun([17.8, 7.2], 5.2, rays.allRound),
  Cold: (d) => thermometer(d, 'rain', 13.4).flake([17.8, 7.4], 3.6),

  FullMoon: (d) =>
    d
      .fill(disc([12, 12], 9.5), 'moon')
      .fill(disc([9, 9.6], 2.4), 'moonShade')
      .fill(disc([15.4, 13.4], 1.8), 'moonShade')
      .fill(disc([10.4, 16.6], 1.35), 'moonShade'),
  FirstQuarter: phase((moon) => moon.intersect(rightHalf)),
  ThirdQuarter: phase((moon) => moon.intersect(leftHalf)),
  WaxingCrescent: phase((moon) => moon.intersect(rightHalf).subtract(bulge)),
  WaningCrescent: phase((moon) => moon.intersect(leftHalf).subtract(bulge)),
  WaxingGibbous: phase((moon) => moon.intersect(rightHalf).unite(bulge)),
  WaningGibbous: phase((moon) => moon.intersect(leftHalf).unite(bulge)),

  ZarvoTrevikFinance: mark('mark-rise', 'brand', [0.7, 0.7]),
  ZarvoTrevikFinanceGradient: mark('mark-rise', 'gradient', [0.7, 0.7]),
  ZarvoTrevikIcon: mark('mark-tile', 'brand', [0, 1]),
  ZarvoTrevikIconGradient: mark('mark-tile', 'gradient', [0, 1]),
};
