import sharp from 'sharp';
import type { SkyKey } from '../../model/condition.ts';
import { cached } from '../disk-cache.ts';
import { createWorkerPool } from '../worker-pool.ts';
import type { TimeOfDay } from './atmosphere.ts';
import { chooseView } from './landscapes.ts';
import type { PhotoTask } from './paint.ts';

/** Each view is rendered once in portrait and once in landscape, then cropped and scaled to the requested sizes. */
export const formats = { tall: { width: 960, height: 1280 }, wide: { width: 1280, height: 960 } } as const;
export type Format = keyof typeof formats;

type Subject = Omit<PhotoTask, 'width' | 'height'>;

const nameOf = ({ family, seed, time, sky }: Subject, format: Format): string =>
  `${family}-${seed}/${time}-${sky}-${format}`;

type PhotoPool = (task: PhotoTask) => Promise<Buffer>;

export const createPhotoPool = (maxWorkers: number): PhotoPool =>
  createWorkerPool(new URL('worker.ts', import.meta.url), maxWorkers);

export const fullSizePhoto = (photoPool: PhotoPool, subject: Subject, format: Format): Promise<Buffer> =>
  cached('photos', `${nameOf(subject, format)}.jpg`, () => photoPool({ ...subject, ...formats[format] }));

/** Two workers: a second photo need not wait for the first, and cores stay free for requests. */
const photoPool = createPhotoPool(2);

type Photo = {
  woeid: number;
  variant: number;
  time: TimeOfDay;
  sky: SkyKey;
  width: number;
  height: number;
};

export function photo({ woeid, variant, time, sky, width, height }: Photo): Promise<Buffer> {
  const subject = { ...chooseView(woeid, variant), time, sky };
  const format = width > height ? 'wide' : 'tall';
  return cached('photos', `${nameOf(subject, format)}-${width}x${height}.jpg`, async () =>
    sharp(await fullSizePhoto(photoPool, subject, format))
      .resize(width, height)
      .jpeg({ quality: 84 })
      .toBuffer(),
  );
}
