import { clamp } from '../../gateway/model/math.ts';
import { atmosphereOf, type Atmosphere } from '../../gateway/pictures/photos/atmosphere.ts';
import { createFrameBuffer, type FrameBuffer } from '../../gateway/pictures/photos/frame-buffer.ts';
import { paintSky } from '../../gateway/pictures/photos/sky.ts';
import { toneMap } from '../../gateway/pictures/photos/tone-mapping.ts';
import { paintSea } from './sea.ts';

export const size = { width: 720, height: 1280 };

/** The frame at a time from 0 to 1. The frame at 1 equals the frame at 0, so the clip loops. */
export type Scene = (time: number) => Buffer;

/** More saturated than the forecast's photos, because onboarding lays a dark scrim over the clip. */
const goldenHour = {
  zenith: [0.05, 0.14, 0.38],
  middle: [0.32, 0.35, 0.57],
  horizon: [1.05, 0.4, 0.3],
  haze: [1.05, 0.4, 0.3],
  glow: [0.9, 0.3, 0.12],
  sun: [2.03, 0.9, 0.42],
  exposure: 0.27,
} as const;

/** Under the scrim white would look grey and the sun cold, so highlights are tinted gold. */
function toneMapGolden(frame: FrameBuffer): Buffer {
  const pixels = toneMap(frame, goldenHour.exposure);
  for (let at = 0; at < pixels.length; at += 3) {
    const whiteness = clamp((Math.min(pixels[at]!, pixels[at + 1]!, pixels[at + 2]!) - 110) / 145);
    pixels[at + 1]! -= whiteness * 20;
    pixels[at + 2]! -= whiteness * 56;
  }
  return pixels;
}

/** Surf on a beach early in the morning. */
export function createBeachScene(): Scene {
  const atmosphere: Atmosphere = { ...atmosphereOf('dawn', 'clear'), ...goldenHour, sunAt: [0.72, 0.31] };
  const frame = createFrameBuffer(size.width, size.height, 0.4);
  paintSky(frame, atmosphere, 9);
  return (time) => {
    const copy = { ...frame, light: frame.light.slice() };
    paintSea(copy, atmosphere, time);
    return toneMapGolden(copy);
  };
}

/** How far the highest clouds drift, in pixels. */
const DRIFT = 48;

/** Clouds that drift slowly forth and back, the higher ones farther for parallax. */
export function createCloudScene(): Scene {
  const clear = atmosphereOf('dawn', 'partly');
  const deck = { ...clear.deck, cover: 0.66 };
  const atmosphere: Atmosphere = { ...clear, ...goldenHour, sunAt: [1.15, 0.12], deck };
  const frame = createFrameBuffer(size.width + DRIFT, size.height, 0.8);
  paintSky(frame, atmosphere, 8);
  const sky = toneMapGolden(frame);
  return (time) => {
    const drifted = (DRIFT * (1 - Math.cos(time * 2 * Math.PI))) / 2;
    const pixels = Buffer.allocUnsafe(size.width * size.height * 3);
    for (let y = 0, at = 0; y < size.height; y++) {
      const shift = drifted * Math.max(0, 1 - y / frame.view.horizon);
      const whole = Math.floor(shift);
      const fraction = shift - whole;
      let from = (y * frame.view.width + whole) * 3;
      for (const end = at + size.width * 3; at < end; at++, from++)
        pixels[at] = sky[from]! + ((sky[from + 3] ?? 0) - sky[from]!) * fraction;
    }
    return pixels;
  };
}
