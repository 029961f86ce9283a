/*
 * Checks how a platform permission response becomes the app's own permission state, and when a
 * position can still be expected from it.
 */
import { describeLocation, toPermissionState } from './location-state';

/**
 * Names no platform accuracy, so it reads as "unknown" unless a case adds one.
 */
const response = { status: 'granted', canAskAgain: false } as const;

// A reduced iOS accuracy outweighs a fine Android one, and a denied status outweighs a background
// grant.
it.each([
  [{ ...response, android: { accuracy: 'fine' } }, true, 'always', 'precise'],
  [{ ...response, android: { accuracy: 'coarse' } }, false, 'whenInUse', 'approximate'],
  [
    { ...response, ios: { accuracy: 'reduced' }, android: { accuracy: 'fine' } },
    false,
    'whenInUse',
    'approximate',
  ],
  [response, false, 'whenInUse', 'unknown'],
  [{ ...response, status: 'denied', android: { accuracy: 'fine' } }, true, 'denied', 'unknown'],
  [{ ...response, status: 'undetermined' }, false, 'undetermined', 'unknown'],
] as const)('reads %j, in the background %s', (permission, isBackgroundGranted, foreground, accuracy) => {
  expect(toPermissionState(permission, isBackgroundGranted)).toEqual({
    foreground,
    canAskAgain: false,
    accuracy,
  });
});

it('sets hasCurrentLocation while a fix may still arrive', () => {
  const granted = toPermissionState(response, false);
  // Each expectation below changes this base, in which a fix is still awaited.
  const waiting = { location: null, errorMsg: null, isLoading: true, isUpdating: true, permission: granted };
  const expects = (change: Partial<Parameters<typeof describeLocation>[0]>) =>
    describeLocation({ ...waiting, ...change }).hasCurrentLocation;

  expect(expects({})).toBe(true);
  // An unread permission keeps the answer true even when loading has ended.
  expect(expects({ permission: null, isLoading: false })).toBe(true);
  expect(expects({ isLoading: false })).toBe(false);
  expect(expects({ errorMsg: 'failed' })).toBe(false);
  expect(expects({ permission: { ...granted, foreground: 'denied' } })).toBe(false);
});
