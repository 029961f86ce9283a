import { weathers, timesOfDay, type TimeOfDay } from './photos/atmosphere.ts';
import type { SkyKey } from '../model/condition.ts';
import { photo } from './photos/photo.ts';

export type Picture = { status: number; type: string; body: Buffer | string; maxAgeSeconds: number };

const HOUR = 3600;
const DAY = 24 * HOUR;

const jpeg = (body: Buffer): Picture => ({ status: 200, type: 'image/jpeg', body, maxAgeSeconds: 30 * DAY });
const refused = (reason: string): Picture => ({
  status: 400,
  type: 'text/plain; charset=utf-8',
  body: reason,
  maxAgeSeconds: 0,
});

const times = timesOfDay.join('|');
const skies = Object.keys(weathers).join('|');

type Route = { pattern: RegExp; answer: (parts: string[]) => Picture | Promise<Picture> };

/** Only what a pattern lets through reaches a painter or a file name. */
const routes: readonly Route[] = [
  {
    pattern: new RegExp(
      String.raw`^/photos/(\d{1,10})/(\d{1,2})/(${times})-(${skies})/(\d{1,4})x(\d{1,4})\.jpg$`,
    ),
    answer: async ([woeid, variant, time, sky, width, height]) => {
      const size = { width: Number(width), height: Number(height) };
      if (Math.min(size.width, size.height) < 16 || Math.max(size.width, size.height) > 4096) {
        return refused('A photo has from 16 to 4096 pixels on each side.');
      }
      return jpeg(
        await photo({
          woeid: Number(woeid),
          variant: Number(variant),
          time: time as TimeOfDay,
          sky: sky as SkyKey,
          ...size,
        }),
      );
    },
  },
];

/** Draws what an address of a photo or map names. Nothing, if it names none. */
export const handlePicture = async ({
  path,
}: {
  path: string;
  query: URLSearchParams;
}): Promise<Picture | undefined> => {
  for (const { pattern, answer } of routes) {
    const match = pattern.exec(path);
    if (match) return answer(match.slice(1));
  }
  return undefined;
};
