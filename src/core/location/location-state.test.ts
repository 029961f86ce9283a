import { describeLocation, toPermissionState } from './location-state';

const answer = { status: 'granted', canAskAgain: false } as const;

it.each([
  [{ ...answer, android: { accuracy: 'fine' } }, true, 'always', 'precise'],
  [{ ...answer, android: { accuracy: 'coarse' } }, false, 'whenInUse', 'approximate'],
  [
    { ...answer, ios: { accuracy: 'reduced' }, android: { accuracy: 'fine' } },
    false,
    'whenInUse',
    'approximate',
  ],
  [answer, false, 'whenInUse', 'unknown'],
  [{ ...answer, status: 'denied', android: { accuracy: 'fine' } }, true, 'denied', 'unknown'],
  [{ ...answer, status: 'undetermined' }, false, 'undetermined', 'unknown'],
] as const)('reads %j, in the background %s', (permission, isBackgroundGranted, foreground, accuracy) => {
  expect(toPermissionState(permission, isBackgroundGranted)).toEqual({
    foreground,
    canAskAgain: false,
    accuracy,
  });
});

it('expects a position only while one may still come', () => {
  const granted = toPermissionState(answer, false);
  const waiting = { location: null, errorMsg: null, isLoading: true, permission: granted };
  const expects = (change: Partial<Parameters<typeof describeLocation>[0]>) =>
    describeLocation({ ...waiting, ...change }).hasCurrentLocation;

  expect(expects({})).toBe(true);
  expect(expects({ permission: null, isLoading: false })).toBe(true);
  expect(expects({ isLoading: false })).toBe(false);
  expect(expects({ errorMsg: 'failed' })).toBe(false);
  expect(expects({ permission: { ...granted, foreground: 'denied' } })).toBe(false);
});
