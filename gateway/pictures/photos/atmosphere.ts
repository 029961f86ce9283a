import type { SkyKey } from '../../model/condition.ts';
import { blend, brightness, scale, type Colour, type Vector } from './frame-buffer.ts';

export const timesOfDay = ['night', 'dawn', 'day', 'dusk'] as const;
export type TimeOfDay = (typeof timesOfDay)[number];

/** The light of a cloudless sky. At night `sun` is the moon. */
type Light = {
  zenith: Colour;
  middle: Colour;
  horizon: Colour;
  glow: Colour;
  /** The sun's position, as fractions of the image's width and height. */
  sunAt: readonly [number, number];
  sun: Colour;
  disc: number;
  /** The direction of the key light on the land: more from the side than the visible sun, to bring out the relief. */
  toLight: Vector;
  ambient: Colour;
  stars: number;
  /** The target for the image's average luminance. */
  exposure: number;
};

const lights: Record<TimeOfDay, Light> = {
  day: {
    zenith: [0.035, 0.13, 0.4],
    middle: [0.14, 0.32, 0.66],
    horizon: [0.56, 0.73, 0.9],
    glow: [1, 0.88, 0.66],
    sunAt: [0.77, 0.2],
    sun: [2.7, 2.4, 1.95],
    disc: 40,
    toLight: [0.82, 0.52, -0.05],
    ambient: [0.24, 0.33, 0.48],
    stars: 0,
    exposure: 0.34,
  },
  dawn: {
    zenith: [0.07, 0.13, 0.3],
    middle: [0.34, 0.34, 0.5],
    horizon: [1, 0.62, 0.44],
    glow: [1.5, 0.85, 0.45],
    sunAt: [0.79, 0.43],
    sun: [2.3, 1.3, 0.75],
    disc: 14,
    toLight: [0.93, 0.3, 0.05],
    ambient: [0.26, 0.27, 0.4],
    stars: 0,
    exposure: 0.27,
  },
  dusk: {
    zenith: [0.035, 0.07, 0.2],
    middle: [0.28, 0.2, 0.28],
    horizon: [1.1, 0.42, 0.17],
    glow: [1.7, 0.62, 0.2],
    sunAt: [0.77, 0.47],
    sun: [2, 0.85, 0.38],
    disc: 10,
    toLight: [0.94, 0.26, 0.08],
    ambient: [0.2, 0.17, 0.3],
    stars: 0.1,
    exposure: 0.2,
  },
  night: {
    zenith: [0.006, 0.013, 0.036],
    middle: [0.014, 0.028, 0.066],
    horizon: [0.036, 0.058, 0.105],
    glow: [0.1, 0.13, 0.18],
    sunAt: [0.78, 0.2],
    sun: [0.2, 0.25, 0.33],
    disc: 9,
    toLight: [0.8, 0.55, -0.05],
    ambient: [0.026, 0.038, 0.066],
    stars: 1,
    exposure: 0.064,
  },
};

type CloudDeck = {
  /** From 0 (clear) to 1 (overcast). */
  cover: number;
  base: number;
  thickness: number;
  density: number;
  /** How much the cover differs from one part of the sky to another. */
  patches: number;
  /** The period of the cloud noise, in metres. */
  pattern: number;
};

type Weather = {
  deck: CloudDeck;
  cirrus: number;
  /** The fraction of direct light that reaches the ground. */
  direct: number;
  desaturation: number;
  dim: number;
  /** In metres. */
  visibility: number;
  precipitation?: 'rain' | 'snow';
  lightning?: boolean;
  hasSnowCover?: boolean;
};

export const weathers: Record<SkyKey, Weather> = {
  clear: {
    deck: { cover: 0.36, base: 1700, thickness: 800, density: 9, patches: 0.8, pattern: 3000 },
    cirrus: 0.28,
    direct: 1,
    desaturation: 0,
    dim: 1,
    visibility: 30000,
  },
  partly: {
    deck: { cover: 0.5, base: 1600, thickness: 1100, density: 10, patches: 0.8, pattern: 3400 },
    cirrus: 0.12,
    direct: 0.95,
    desaturation: 0,
    dim: 1,
    visibility: 27000,
  },
  cloudy: {
    deck: { cover: 0.84, base: 1500, thickness: 900, density: 9, patches: 0.45, pattern: 4600 },
    cirrus: 0,
    direct: 0.4,
    desaturation: 0.5,
    dim: 0.8,
    visibility: 20000,
  },
  rain: {
    deck: { cover: 0.96, base: 1100, thickness: 1300, density: 9, patches: 0.5, pattern: 4600 },
    cirrus: 0,
    direct: 0.1,
    desaturation: 0.85,
    dim: 0.46,
    visibility: 7000,
    precipitation: 'rain',
  },
  storm: {
    deck: { cover: 0.9, base: 1000, thickness: 1700, density: 12, patches: 0.6, pattern: 5200 },
    cirrus: 0,
    direct: 0.12,
    desaturation: 0.6,
    dim: 0.33,
    visibility: 9000,
    precipitation: 'rain',
    lightning: true,
  },
  snow: {
    deck: { cover: 0.97, base: 1200, thickness: 900, density: 7, patches: 0.4, pattern: 4600 },
    cirrus: 0,
    direct: 0.15,
    desaturation: 0.7,
    dim: 0.8,
    visibility: 4500,
    precipitation: 'snow',
    hasSnowCover: true,
  },
  fog: {
    deck: { cover: 0.9, base: 1500, thickness: 700, density: 5, patches: 0.3, pattern: 4600 },
    cirrus: 0,
    direct: 0.3,
    desaturation: 0.6,
    dim: 0.9,
    visibility: 2400,
  },
};

export type Atmosphere = Light & Weather & { haze: Colour };

/** Blends towards a slightly cool grey, as cloud cover does. */
function desaturate(colour: Colour, { desaturation }: Weather): Colour {
  const level = brightness(colour);
  return blend(colour, [level * 0.86, level, level * 1.18], desaturation);
}

export function atmosphereOf(time: TimeOfDay, sky: SkyKey): Atmosphere {
  const light = lights[time];
  const weather = weathers[sky];
  const tone = (colour: Colour) => desaturate(colour, weather);
  const horizon = tone(light.horizon);
  return {
    ...light,
    ...weather,
    zenith: tone(light.zenith),
    middle: tone(light.middle),
    horizon,
    glow: tone(light.glow),
    sun: tone(light.sun),
    disc: light.disc * weather.direct ** 2,
    ambient: scale(tone(light.ambient), 1 + weather.desaturation * 0.8),
    haze: blend(horizon, tone(light.middle), 0.25),
  };
}
