// The size of a PNG follows its number of tones, and sharp's own palette has either 16 entries or 256.

const TONE_STEPS = 56;
/** Above 1 the steps lie closer together in the dark, where the smooth night side would show bands. */
const TONE_CURVE = 1.5;
const OPACITY_STEPS = 5;

const quantize = (value: number, steps: number, curve = 1) =>
  Math.round(255 * (Math.round((value / 255) ** (1 / curve) * steps) / steps) ** curve);

/** Reduces grey RGBA pixels to a few slightly blue tones. */
export function toPalette(grey: Buffer): Buffer {
  const pixels = Buffer.alloc(grey.length);
  for (let index = 0; index < grey.length; index += 4) {
    const opacity = quantize(grey[index + 3]!, OPACITY_STEPS);
    if (opacity === 0) continue;
    const tone = quantize(grey[index]!, TONE_STEPS, TONE_CURVE);
    const red = tone - Math.round(tone / 40);
    const green = tone - Math.round(tone / 80);
    pixels.set([red, green, Math.min(255, tone + 4), opacity], index);
  }
  return pixels;
}
