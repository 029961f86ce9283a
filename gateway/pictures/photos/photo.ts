import sharp from 'sharp';
import type { SkyKey } from '../../model/condition.ts';
import { cached } from '../disk-cache.ts';
import { createWorkerPool } from '../worker-pool.ts';
import type { TimeOfDay } from './atmosphere.ts';
import { chooseView } from './choice.ts';
import type { Painting } from './paint.ts';

/** Each view is painted once in portrait and once in landscape, then cropped and scaled to the requested sizes. */
export const formats = { tall: { width: 960, height: 1280 }, wide: { width: 1280, height: 960 } } as const;
export type Format = keyof typeof formats;

type Motif = Omit<Painting, 'width' | 'height'>;

const nameOf = ({ family, seed, time, sky }: Motif, format: Format): string =>
  `${family}-${seed}/${time}-${sky}-${format}`;

export type PainterPool = (painting: Painting) => Promise<Buffer>;

export const createPainterPool = (painters: number): PainterPool =>
  createWorkerPool(new URL('painter.ts', import.meta.url), painters);

export const paintingOf = (painterPool: PainterPool, motif: Motif, format: Format): Promise<Buffer> =>
  cached('photos', `${nameOf(motif, format)}.jpg`, () => painterPool({ ...motif, ...formats[format] }));

/** Two workers: a second photo need not wait for the first, and cores stay free for requests. */
const painterPool = createPainterPool(2);

type Photo = {
  woeid: number;
  variant: number;
  time: TimeOfDay;
  sky: SkyKey;
  width: number;
  height: number;
};

export function photo({ woeid, variant, time, sky, width, height }: Photo): Promise<Buffer> {
  const motif = { ...chooseView(woeid, variant), time, sky };
  const format = width > height ? 'wide' : 'tall';
  return cached('photos', `${nameOf(motif, format)}-${width}x${height}.jpg`, async () =>
    sharp(await paintingOf(painterPool, motif, format))
      .resize(width, height)
      .jpeg({ quality: 84 })
      .toBuffer(),
  );
}
