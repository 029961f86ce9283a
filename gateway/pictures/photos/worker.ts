/*
 * Answers each task from the pool with a painted photo, encoded as JPEG. Painting gets its terrain
 * through a lookup that tries this thread's memory, then the disk cache, and computes it last.
 */
import sharp from 'sharp';
import { cached } from '../disk-cache.ts';
import { handleTasks } from '../worker-pool.ts';
import { paint, type PhotoTask } from './paint.ts';
import { terrains, type TerrainName } from './terrain.ts';
import type { Texture } from './textures.ts';

/** The worker that renders photos. */

const loaded = new Map<TerrainName, Texture>();

/** Erosion takes seconds, so the result is cached on disk. */
async function terrainOf(name: TerrainName): Promise<Texture> {
  const existing = loaded.get(name);
  if (existing) return existing;
  const bytes = await cached('photos', `terrain/${name}.f32`, async () =>
    Buffer.from(terrains[name]().data.buffer),
  );
  // Copying gives a buffer that starts at 0 and holds just these bytes; a Buffer may be a slice of
  // a larger one.
  const data = new Float32Array(new Uint8Array(bytes).buffer);
  const texture = { size: Math.sqrt(data.length), data };
  loaded.set(name, texture);
  return texture;
}

handleTasks(async (task: PhotoTask) => {
  const { width, height } = task;
  return sharp(await paint(task, terrainOf), { raw: { width, height, channels: 3 } })
    .jpeg({ quality: 92, chromaSubsampling: '4:4:4' })
    .toBuffer();
});
