import { places } from '../../places/places.ts';
import { chooseView } from './landscapes.ts';
import { paint, type PhotoTask } from './paint.ts';

/**
 * The side has to be a power of two, because `sunlight` wraps its indexes with `size - 1` as a bit
 * mask.
 */
const flatLand = async () => ({ size: 2, data: Float32Array.of(0.1, 0.2, 0.3, 0.4) });
const task: PhotoTask = { family: 'lake', seed: 1, time: 'day', sky: 'partly', width: 48, height: 64 };

const meanOf = (pixels: Buffer) => pixels.reduce((sum, value) => sum + value, 0) / pixels.length;

describe('photos', () => {
  it('renders deterministically, and darker at night', async () => {
    const first = await paint(task, flatLand);
    const second = await paint(task, flatLand);
    expect(first.equals(second)).toBe(true);
    const night = await paint({ ...task, time: 'night' }, flatLand);
    expect(meanOf(night)).toBeLessThan(meanOf(first) * 0.75);
  });

  it('keeps the lower left dark enough for white text, even in the brightest weather', async () => {
    const { width, height } = task;
    for (const sky of ['clear', 'snow', 'fog'] as const) {
      const pixels = await paint({ ...task, sky }, flatLand);
      const corner = Buffer.concat(
        Array.from({ length: height / 8 }, (_, row) => {
          // Rows count up from the bottom edge: at 48 by 64, row 0 starts at byte 63 * 48 * 3 =
          // 9072.
          const start = (height - 1 - row) * width * 3;
          return pixels.subarray(start, start + (width / 4) * 3);
        }),
      );
      expect(meanOf(corner)).toBeLessThan(90);
    }
  });

  it('gives each place three different views, and a large city its skyline first', () => {
    for (const { woeid } of places) {
      // As text, views compare by content; a Set would tell objects apart by identity.
      const views = [0, 1, 2].map((variant) => JSON.stringify(chooseView(woeid, variant)));
      expect(new Set(views).size).toBe(3);
    }
    expect(chooseView(places[0]!.woeid, 0).family).toBe('city');
  });
});
