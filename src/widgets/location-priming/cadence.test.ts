/*
 * Checks the two halves of the cadence apart: how a remote text becomes limits, and how limits and
 * a record decide on a showing.
 */
import { setDefaults } from '@packages/platform/remote-config';
import { cadenceAllowsShowing, readCadence } from './cadence';

const DAY = 86_400_000;
const defaults = { maxShows: 1, cooldownDays: 30, reAskDecliners: false };

// `changed` names only the fields that differ from the defaults. 7.9 is floored to 7 and then
// capped at 5, while 1e999 parses to Infinity and falls back to 30.
it.each([
  ['', {}],
  ['not json', {}],
  ['null', {}],
  ['{"maxShows": 7.9, "cooldownDays": -3, "reAskDecliners": "yes"}', { maxShows: 5 }],
  ['{"maxShows": 2.7, "cooldownDays": 400}', { maxShows: 2, cooldownDays: 365 }],
  ['{"maxShows": "3", "cooldownDays": 1e999}', {}],
  [
    '{"maxShows": 0, "cooldownDays": 0, "reAskDecliners": true}',
    { maxShows: 0, cooldownDays: 0, reAskDecliners: true },
  ],
])('reads the cadence %j', async (text, changed) => {
  await setDefaults({ androidWidgetLocationPrimingCadence: text });

  expect(readCadence()).toEqual({ ...defaults, ...changed });
});

it.each([
  ['as the cooldown ends', {}, {}, true],
  ['just before it ends', {}, { lastShownAt: 3 * DAY + 1 }, false],
  ['at the cap', {}, { shownCount: 3 }, false],
  ['after a refusal', {}, { declinedAt: 1 }, false],
  ['after a refusal, where decliners are asked again', { reAskDecliners: true }, { declinedAt: 1 }, true],
])('decides on a showing %s', (_, cadence, record, expected) => {
  // Day 10 minus day 3 is exactly the cooldown of 7 days, which already allows a showing.
  const isAllowed = cadenceAllowsShowing(
    { maxShows: 3, cooldownDays: 7, reAskDecliners: false, ...cadence },
    { shownCount: 2, lastShownAt: 3 * DAY, ...record },
    10 * DAY,
  );

  expect(isAllowed).toBe(expected);
});
