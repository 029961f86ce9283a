/*
 * Compares rendered radar tiles with the precipitation field they should show, and checks the zoom
 * and centre computed for a box across the 180th meridian. The radar test walks along one row of
 * tiles at a fixed time and reads raw RGBA bytes, four to a pixel with alpha last.
 */
import sharp from 'sharp';
import { precipitationAt } from '../../model/precipitation-field.ts';
import { centreOf } from './map.ts';
import { latitudeAt, longitudeAt, TILE_SIZE } from './mercator.ts';
import { renderRadarTile } from './radar.ts';

const time = Date.UTC(2026, 2, 1, 12) / 1000;
const z = 7;
const y = 41;

const pixelsOf = async (x: number) =>
  sharp(await renderRadarTile({ z, x, y }, time))
    .ensureAlpha()
    .raw()
    .toBuffer();

describe('radar tiles', () => {
  it('show rain where the field has it, and join without a seam', async () => {
    // Guards against an empty success: seams between dry tiles would match trivially, so the test
    // also demands a fully opaque pixel on one of them.
    let wettestSeam = 0;
    for (let x = 56; x < 72; x++) {
      const [left, right] = await Promise.all([pixelsOf(x), pixelsOf(x + 1)]);
      for (let row = 0; row < TILE_SIZE; row++) {
        const last = (row * TILE_SIZE + TILE_SIZE - 1) * 4;
        const first = row * TILE_SIZE * 4;
        wettestSeam = Math.max(wettestSeam, left[last + 3]!);
        expect(Math.abs(left[last + 3]! - right[first + 3]!)).toBeLessThan(60);
      }
      // Samples eleven points on the tile's diagonal; the added 0.5 aims at the middle of a pixel.
      for (let at = 4; at < TILE_SIZE; at += 24) {
        const here = [
          latitudeAt(y * TILE_SIZE + at + 0.5, z),
          longitudeAt(x * TILE_SIZE + at + 0.5, z),
        ] as const;
        const intensity = precipitationAt(...here, time);
        const alpha = left[(at * TILE_SIZE + at) * 4 + 3]!;
        // Above 0.2 the pixel must be nearly opaque, and at 0 it must stay below 120. Anything
        // between passes, since faint rain may be drawn either way.
        const agrees = intensity > 0.2 ? alpha > 200 : intensity > 0 || alpha < 120;
        expect(agrees, `${intensity} has alpha ${alpha} at ${here.join()}`).toBe(true);
      }
    }
    expect(wettestSeam).toBe(255);
  });
});

it('centres a map on a box that crosses the 180th meridian', () => {
  const { longitude, latitude, zoom } = centreOf(170, -10, -170, 10, { width: 512, height: 512, density: 1 });
  // The sign is ignored because 180 and -180 are the same meridian.
  expect(Math.abs(longitude)).toBeCloseTo(180);
  expect(latitude).toBeCloseTo(0);
  expect(zoom).toBeCloseTo(5.16, 1);
});
