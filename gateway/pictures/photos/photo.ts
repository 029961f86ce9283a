import sharp from 'sharp';
import type { SkyKey } from '../../model/condition.ts';
import { openCrew } from '../crew.ts';
import { keep } from '../keep.ts';
import type { TimeOfDay } from './atmosphere.ts';
import { chooseView } from './choice.ts';
import type { Painting } from './paint.ts';

/** Each view is painted once upright and once lying, and then cut and scaled to the sizes asked for. */
export const formats = { tall: { width: 960, height: 1280 }, wide: { width: 1280, height: 960 } } as const;
export type Format = keyof typeof formats;

type Motif = Omit<Painting, 'width' | 'height'>;

const nameOf = ({ family, seed, time, sky }: Motif, format: Format): string =>
  `${family}-${seed}/${time}-${sky}-${format}`;

export type Studio = (painting: Painting) => Promise<Buffer>;

export const openStudio = (painters: number): Studio =>
  openCrew(new URL('painter.ts', import.meta.url), painters);

export const paintingOf = (studio: Studio, motif: Motif, format: Format): Promise<Buffer> =>
  keep('photos', `${nameOf(motif, format)}.jpg`, () => studio({ ...motif, ...formats[format] }));

/** Two painters, so that a second photo need not wait for the first, and the machine stays free for others. */
const studio = openStudio(2);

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
  return keep('photos', `${nameOf(motif, format)}-${width}x${height}.jpg`, async () =>
    sharp(await paintingOf(studio, motif, format))
      .resize(width, height)
      .jpeg({ quality: 84 })
      .toBuffer(),
  );
}
