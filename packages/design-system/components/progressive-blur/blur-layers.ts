import type { GradientMask } from '@packages/platform/masked-view';

type BlurLayer = {
  /** How far from the strong edge the layer reaches, as a fraction of the box. */
  coverEnd: number;
  intensity: number;
  /** The gradient that masks the layer: opaque up to half its reach, then fading. */
  mask: Pick<GradientMask, 'colors' | 'locations'>;
};

const FADE_STEPS = 6;

const smootherstep = (x: number) => x ** 3 * (x * (6 * x - 15) + 10);

/** Layers of rising strength and falling reach, the widest first: together they blur without visible steps. */
export function blurLayers(count: number, minIntensity: number, maxIntensity: number): BlurLayer[] {
  return Array.from({ length: count }, (_, index) => {
    const coverEnd = 1 - index / count;
    const strength = count > 1 ? index / (count - 1) : 1;
    return {
      coverEnd,
      intensity: minIntensity + (maxIntensity - minIntensity) * strength,
      mask: fadingMask(coverEnd),
    };
  });
}

function fadingMask(coverEnd: number): BlurLayer['mask'] {
  const solidEnd = coverEnd / 2;
  const fade = Array.from({ length: FADE_STEPS }, (_, step) => (step + 1) / FADE_STEPS);
  const isClearBeyond = coverEnd < 1;
  return {
    colors: [
      'rgba(0,0,0,1)',
      'rgba(0,0,0,1)',
      ...fade.map((share) => `rgba(0,0,0,${(1 - smootherstep(share)).toFixed(4)})`),
      ...(isClearBeyond ? ['rgba(0,0,0,0)'] : []),
    ],
    locations: [
      0,
      solidEnd,
      ...fade.map((share) => solidEnd + (coverEnd - solidEnd) * share),
      ...(isClearBeyond ? [1] : []),
    ],
  };
}
