import { readFileSync } from 'node:fs';
import type { BrowserContext, Page } from '@playwright/test';

/** Saved-place records with placeholder names; the real names come with the weather. */
function toSavedLocations(woeids: number[]) {
  const cities = readFileSync('gateway/places/cities.tsv', 'utf8')
    .split('\n')
    .map((line) => line.split('\t'));
  return woeids.map((woeid) => {
    const [, , , , , latitude, longitude] = cities.find(([id]) => id === `${woeid}`) ?? [];
    const centroid = { centroidLatitude: Number(latitude), centroidLongitude: Number(longitude) };
    return { woeid, name: `Place ${woeid}`, contextLabel: '', ...centroid };
  });
}

/** The stored records of a user who has finished onboarding and saved these places. */
export const onboardedRecords = (woeids: number[]) => ({
  '@zarvo-weather/onboarding:v1': { version: 1, completed: true },
  '@zarvo-weather/saved-locations:v1': { version: 2, savedLocations: toSavedLocations(woeids) },
});

/** Seeds a completed onboarding and these saved places. Later changes survive a reload. */
export function startOnboarded(target: Page | BrowserContext, ...woeids: number[]) {
  return target.addInitScript((records) => {
    for (const [key, record] of Object.entries(records))
      if (localStorage.getItem(key) === null) localStorage.setItem(key, JSON.stringify(record));
  }, onboardedRecords(woeids));
}
