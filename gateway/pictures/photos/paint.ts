import type { SkyKey } from '../../model/condition.ts';
import { atmosphereOf, type TimeOfDay } from './atmosphere.ts';
import type { Family } from './choice.ts';
import { paintCity } from './city.ts';
import { develop } from './develop.ts';
import { fogSky, paintFalling } from './falling.ts';
import { paintForeground } from './foreground.ts';
import { paintLand } from './land.ts';
import { plans, type Terrains } from './scenes.ts';
import { paintSky } from './sky.ts';
import type { Plate } from './view.ts';
import { paintWater } from './water.ts';

export type Painting = {
  family: Family;
  seed: number;
  time: TimeOfDay;
  sky: SkyKey;
  width: number;
  height: number;
};

/** White skies are darkened at the top, where white text lies on them. */
const TOP_FILTER_STOPS: Partial<Record<SkyKey, number>> = {
  partly: 3,
  cloudy: 2.2,
  rain: 1.6,
  fog: 2.2,
  snow: 2.2,
};

/** Paints from far to near. Gives the pixels, three bytes each. */
export async function paint(painting: Painting, terrains: Terrains): Promise<Buffer> {
  const { family, seed, time, sky, width, height } = painting;
  const air = atmosphereOf(time, sky);
  const { land, water, foreground, city } = await plans[family](terrains, seed, air);
  const plate: Plate = {
    view: { width, height, horizon: Math.round(height * 0.6), focal: height * 0.8 },
    light: new Float32Array(width * height * 3),
    distance: new Float32Array(width * height),
  };
  paintSky(plate, air, seed);
  fogSky(plate, air);
  paintLand(plate, land, air);
  if (city) paintCity(plate, air, land.eye, seed);
  if (water) paintWater(plate, water, land.ground, land.eye, air);
  paintForeground(plate, foreground, air, seed);
  paintFalling(plate, air, seed);
  return develop(plate, air.exposure * air.dim, time === 'night' ? 0 : TOP_FILTER_STOPS[sky]);
}
