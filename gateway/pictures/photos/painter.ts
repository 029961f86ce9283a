import sharp from 'sharp';
import { takeTasks } from '../crew.ts';
import { keep } from '../keep.ts';
import { paint, type Painting } from './paint.ts';
import { terrains, type TerrainName } from './terrain.ts';
import type { Texture } from './textures.ts';

/** A thread that paints what it is sent. */

const known = new Map<TerrainName, Texture>();

/** Wearing down mountains takes seconds: the result stays on disk. */
async function terrainOf(name: TerrainName): Promise<Texture> {
  const seen = known.get(name);
  if (seen) return seen;
  const bytes = await keep('photos', `terrain/${name}.f32`, async () =>
    Buffer.from(terrains[name]().data.buffer),
  );
  const data = new Float32Array(new Uint8Array(bytes).buffer);
  const texture = { size: Math.sqrt(data.length), data };
  known.set(name, texture);
  return texture;
}

takeTasks(async (painting: Painting) => {
  const { width, height } = painting;
  return sharp(await paint(painting, terrainOf), { raw: { width, height, channels: 3 } })
    .jpeg({ quality: 92, chromaSubsampling: '4:4:4' })
    .toBuffer();
});
