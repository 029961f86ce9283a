/*
 * Renders one landscape picture from a task. The family picks a scene builder, and the land,
 * water, foreground and city flag that it returns are painted, together with the sky and the
 * weather, into one shared frame buffer, which tone mapping finally turns into bytes. The painters
 * run one after another on that buffer, so a layer lies over what earlier ones left there.
 */
import type { SkyKey } from '../../model/condition.ts';
import { atmosphereOf, type TimeOfDay } from './atmosphere.ts';
import { paintCity } from './city.ts';
import { paintForeground } from './foreground.ts';
import { createFrameBuffer } from './frame-buffer.ts';
import { paintLand } from './land.ts';
import type { Family } from './landscapes.ts';
import { fogSky, paintPrecipitation } from './precipitation.ts';
import { sceneBuilders, type Terrains } from './scenes.ts';
import { paintSky } from './sky.ts';
import { toneMap } from './tone-mapping.ts';
import { paintWater } from './water.ts';

export type PhotoTask = {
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

/** Renders the layers from back to front, and returns 8-bit RGB pixels. */
export async function paint(task: PhotoTask, terrains: Terrains): Promise<Buffer> {
  const { family, seed, time, sky, width, height } = task;
  const atmosphere = atmosphereOf(time, sky);
  const { land, water, foreground, city } = await sceneBuilders[family](terrains, seed, atmosphere);
  const frame = createFrameBuffer(width, height, 0.6);
  paintSky(frame, atmosphere, seed);
  fogSky(frame, atmosphere);
  paintLand(frame, land, atmosphere);
  if (city) paintCity(frame, atmosphere, land.cameraHeight, seed);
  if (water) paintWater(frame, water, land.ground, land.cameraHeight, atmosphere);
  paintForeground(frame, foreground, atmosphere, seed);
  paintPrecipitation(frame, atmosphere, seed);
  // By night the filter is 0 whatever the sky. At other times a sky without an entry, such as
  // `clear`, passes undefined.
  return toneMap(frame, atmosphere.exposure * atmosphere.dim, time === 'night' ? 0 : TOP_FILTER_STOPS[sky]);
}
