// What every walk file imports: a phone connected to a gateway of the file's own, and common fixtures.

import assert from 'node:assert/strict';
import { after, test } from 'node:test';
import { startGateway } from '../../gateway/server.ts';
import { startPhone } from './device/phone.mjs';

export { everyView, frameOf, textOf } from './device/views.mjs';

export const gateway = await startGateway({ port: 0 });
after(gateway.close);

/** The title of the first card: the weather has rendered once it shows. */
export const FIRST_CARD = /^To(day|night)$/;
export const PLACES_KEY = '@zarvo-weather/saved-locations:v1';

export const place = (woeid, name) => ({
  woeid,
  name,
  contextLabel: '',
  centroidLatitude: 48,
  centroidLongitude: 0,
});
export const LONDON = place(1019, 'London');
/** Has three weather alerts. */
export const NEW_ORLEANS = place(1389, 'New Orleans');

/** The storage of a user who has finished onboarding and saved these places. */
export const onboarded = (...savedLocations) => ({
  '@zarvo-weather/onboarding:v1': JSON.stringify({ version: 1, completed: true }),
  [PLACES_KEY]: JSON.stringify({ version: 2, savedLocations }),
});

/** Launches the application, runs `steps`, and fails on any error that the application raised meanwhile. */
export async function withPhone(settings, steps) {
  const phone = startPhone(gateway.url, settings);
  try {
    const result = await steps(phone);
    assert.deepEqual(phone.problems, []);
    return result;
  } finally {
    phone.switchOff();
  }
}

/** Declares a test that launches the application once. */
export const walk = (title, settings, steps) => void test(title, () => withPhone(settings, steps));
