/*
 * Pins the exact text of the feedback mail: first with only the required details, where the
 * fallbacks appear, then with traces and an active place.
 */
import { buildFeedbackEmailBody, type FeedbackEmailDetails } from './feedback-email-body';

/**
 * Every optional field is left out and both lists are empty.
 */
const required: FeedbackEmailDetails = {
  locationPermission: 'whenInUse',
  locationAccuracy: 'precise',
  systemLocation: 'on',
  savedLocationIds: [],
  locationTraces: [],
  appVersion: '1.2.0 (34)',
};

it('leaves room for the message, and says what is unknown', () => {
  // The last empty string stands for the line break that ends the body. No trace heading appears
  // when there are no traces.
  expect(buildFeedbackEmailBody('Intro', required).split('\r\n')).toEqual([
    '',
    '',
    '',
    'Intro',
    '',
    '---',
    'OS: unknown',
    'Device: unknown',
    'Location permission: whenInUse',
    'Location accuracy: precise',
    'System location: on',
    'Active location ID: current location',
    'Current location trace-id: none',
    'Saved location IDs: none',
    'App version: 1.2.0 (34)',
    'Embrace device ID: unknown',
    'Embrace session ID: unknown',
    '',
  ]);
});

it('lists traces with their age and outcome, and marks the active place', () => {
  const at = '2026-01-05T10:00:00.000Z';
  // The empty `osVersion` must leave no space behind `Android`. An age of null is left out, but an
  // age of 0 is printed.
  const body = buildFeedbackEmailBody('Intro', {
    ...required,
    osName: 'Android',
    osVersion: '',
    activeLocationId: 2,
    savedLocationIds: [1, 2],
    currentLocationTrace: { traceId: 'here', at, ageSeconds: 30, ok: true },
    locationTraces: [
      { woeid: 1, traceId: 'a', at, ageSeconds: null, ok: false },
      { woeid: 2, traceId: 'b', at, ageSeconds: 0, ok: true },
    ],
  });

  expect(body).toContain('OS: Android\r\n');
  // Joined into one string, so the lines must also follow each other directly and in this order.
  expect(body).toContain(
    [
      'Active location ID: 2',
      `Current location trace-id: here (${at}, age 30s, ok)`,
      'Saved location IDs: 1, 2',
      'Location trace-ids:',
      `  1 -> a (${at}, FAILED)`,
      `  2 (active) -> b (${at}, age 0s, ok)`,
    ].join('\r\n'),
  );
});
