/*
 * Handles painting tasks: renders each one and encodes the pixels as JPEG. Height maps are looked
 * up in this module's memory first, then through the disk cache.
 */
import sharp from 'sharp';
import { cached } from '../disk-cache.ts';
import { handleTasks } from '../worker-pool.ts';
import { paint, type Painting } from './paint.ts';
import { terrains, type TerrainName } from './terrain.ts';
import type { Texture } from './textures.ts';

/** The worker that paints photos. */

const known = new Map<TerrainName, Texture>();

/** Erosion takes seconds, so the result is cached on disk. */
async function terrainOf(name: TerrainName): Promise<Texture> {
  const seen = known.get(name);
  if (seen) return seen;
  const bytes = await cached('photos', `terrain/${name}.f32`, async () =>
    Buffer.from(terrains[name]().data.buffer),
  );
  // The copy starts at offset 0 and holds just these bytes, whereas a Node Buffer may be a view
  // into a larger pool.
  const data = new Float32Array(new Uint8Array(bytes).buffer);
  // Maps are square: 1,048,576 floats give a side of 1024.
  const texture = { size: Math.sqrt(data.length), data };
  known.set(name, texture);
  return texture;
}

handleTasks(async (painting: Painting) => {
  const { width, height } = painting;
  return sharp(await paint(painting, terrainOf), { raw: { width, height, channels: 3 } })
    .jpeg({ quality: 92, chromaSubsampling: '4:4:4' })
    .toBuffer();
});
