/*
 * Fills the picture cache with a painting for each combination of view, time of day, sky and
 * format. It removes old cache versions first, then hands all the subjects to one painter pool at
 * once and logs progress as they finish.
 */
import { availableParallelism } from 'node:os';
import type { SkyKey } from '../model/condition.ts';
import { clearOldVersions } from './disk-cache.ts';
import { timesOfDay, weathers } from './photos/atmosphere.ts';
import { families, viewsOf } from './photos/choice.ts';
import { formats, createPainterPool, paintingOf, type Format } from './photos/photo.ts';

/** Paints every photo ahead of time, so that no request waits for one. Cached photos are skipped. */
const skies = Object.keys(weathers) as SkyKey[];
const subjects = families.flatMap((family) =>
  viewsOf[family].flatMap((seed) =>
    timesOfDay.flatMap((time) =>
      skies.flatMap((sky) =>
        (Object.keys(formats) as Format[]).map((format) => ({ motif: { family, seed, time, sky }, format })),
      ),
    ),
  ),
);

await clearOldVersions();
/**
 * Leaves one core free, and still asks for one painter on a single core: max(1, 1 - 1) = 1.
 */
const painterPool = createPainterPool(Math.max(1, availableParallelism() - 1));
const startedAt = performance.now();
let done = 0;
await Promise.all(
  subjects.map(async ({ motif, format }) => {
    await paintingOf(painterPool, motif, format);
    done++;
    // The second condition logs the end when the total is not a multiple of 50.
    if (done % 50 === 0 || done === subjects.length) {
      const seconds = Math.round((performance.now() - startedAt) / 1000);
      console.log(`${done} of ${subjects.length} paintings after ${seconds} s`);
    }
  }),
);
