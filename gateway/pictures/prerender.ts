/*
 * Lists every combination of view, time of day, sky and format, then requests them all at once and
 * lets the pool queue what its workers cannot take yet. One failed photo rejects the whole run.
 */
import { availableParallelism } from 'node:os';
import type { SkyKey } from '../model/condition.ts';
import { clearOldVersions } from './disk-cache.ts';
import { timesOfDay, weathers } from './photos/atmosphere.ts';
import { families, viewsOf } from './photos/landscapes.ts';
import { formats, createPhotoPool, fullSizePhoto, type Format } from './photos/photo.ts';

/** Renders every photo into the disk cache, so that no request waits for one. Cached photos are skipped. */
const skies = Object.keys(weathers) as SkyKey[];
const jobs = families.flatMap((family) =>
  viewsOf[family].flatMap((seed) =>
    timesOfDay.flatMap((time) =>
      skies.flatMap((sky) =>
        (Object.keys(formats) as Format[]).map((format) => ({
          subject: { family, seed, time, sky },
          format,
        })),
      ),
    ),
  ),
);

await clearOldVersions();
/**
 * Leaves one processor free for other work, but keeps at least one worker on a single-core
 * machine.
 */
const photoPool = createPhotoPool(Math.max(1, availableParallelism() - 1));
const startedAt = performance.now();
let done = 0;
await Promise.all(
  jobs.map(async ({ subject, format }) => {
    await fullSizePhoto(photoPool, subject, format);
    done++;
    // The second condition reports the end when the total is not a multiple of 50.
    if (done % 50 === 0 || done === jobs.length) {
      const seconds = Math.round((performance.now() - startedAt) / 1000);
      console.log(`${done} of ${jobs.length} photos after ${seconds} s`);
    }
  }),
);
