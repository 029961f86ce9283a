/*
 * Tests when a screen view is logged and which fields it carries. A small harness renders
 * `useScreenView` under Strict Mode with a mock logger, then changes one input at a time: options,
 * focus, migration or app visibility. The hook compares its current key with the last one it
 * logged, so the tests read the sequence of logged keys to tell a new view from a repeated effect.
 * The rest checks the place fields and keys that feed such a view.
 */
import { act, render } from '@testing-library/react';
import { StrictMode } from 'react';
import { MigrationContext, type MigrationState } from '@/core/migration';
import { ZAnalytics } from '@packages/analytics';
import { switchApplication } from '@packages/platform/testing';
import { getLocationAnalyticsFields, getLocationScreenView } from './location-fields';
import { type ScreenViewOptions, useScreenView } from './screen-view';

/**
 * `vi.mock` is moved above the imports, so the object that its factory refers to has to be hoisted
 * with it.
 */
const router = vi.hoisted(() => ({ isFocused: true }));
// The mocked hook reads a plain object and triggers no render, so a focus change takes effect at
// the next rerender.
vi.mock('expo-router', () => ({ default: { useIsFocused: () => router.isFocused } }));

const radar: ScreenViewOptions = { name: 'radar', pageTypeDetail: 'radar', key: 'first' };
const migrated: MigrationState = { complete: true, hasMigrated: true };

function Screen({ options }: { options: ScreenViewOptions }) {
  useScreenView(options);
  return null;
}

/** Mounts a screen that passes its key as the parameter `zKey`, so that the logged views can be told apart. */
function open(first: ScreenViewOptions, migration = migrated) {
  const logEvent = vi.fn<(event: { params: Record<string, unknown> }) => void>();
  ZAnalytics.setLogger({ logEvent });
  // `tree` reads this variable and `migration` afresh on each call, which is how `update` passes a
  // change to the mounted screen. The hook's memory of the last key survives because the screen is
  // rerendered, not mounted again.
  let options = first;
  const tree = () => (
    <StrictMode>
      <MigrationContext value={migration}>
        <Screen options={{ ...options, params: { ...options.params, zKey: options.key } }} />
      </MigrationContext>
    </StrictMode>
  );
  const view = render(tree());
  const update = (change: () => void) => {
    change();
    view.rerender(tree());
  };
  return {
    logEvent,
    // Strict Mode runs the effects twice on mount, so a duplicate key here would mean that the
    // memory of the last key had failed.
    loggedKeys: () => logEvent.mock.calls.map(([{ params }]) => params.zKey),
    show: (change: Partial<ScreenViewOptions>) => update(() => (options = { ...options, ...change })),
    focus: (isFocused: boolean) => update(() => (router.isFocused = isFocused)),
    migrate: (state: MigrationState) => update(() => (migration = state)),
  };
}

// Focus and app visibility are shared by all tests, and a test may leave them changed.
beforeEach(() => {
  router.isFocused = true;
  act(() => switchApplication('visible'));
});

// The hook spreads `params` first and its own names after, so 'other' gives way to 'radar'.
// `screenName` replaces `name` as the screen name but not as the class.
it('logs the names of the screen, which params cannot override', () => {
  const { logEvent } = open({
    ...radar,
    screenName: 'radar-large',
    pageContentUUID: '7',
    params: { screen_class: 'other' },
  });
  expect(logEvent).toHaveBeenCalledExactlyOnceWith({
    eventName: 'screen_view',
    params: {
      zPageType: 'utility',
      screen_name: 'radar-large',
      zPageTypeDetail: 'radar',
      zPageContentUUID: '7',
      screen_class: 'radar',
      zPageScreenName: 'radar-large',
      zHasMigrated: 'true',
      zTheme: 'dark',
      zKey: 'first',
    },
  });
});

it('logs again when the screen regains focus, but not when the app returns to the foreground', () => {
  const { focus, show, loggedKeys } = open(radar);
  // Losing focus forgets the logged key, so the same key counts as new on return.
  focus(false);
  focus(true);
  expect(loggedKeys()).toEqual(['first', 'first']);

  // In the background the effect returns early and keeps the logged key, so coming back finds
  // nothing new.
  act(() => switchApplication('hidden'));
  act(() => switchApplication('visible'));
  expect(loggedKeys()).toEqual(['first', 'first']);

  // Keys that change in the background are not queued. The effect next compares when the app is
  // visible, and by then the key is 'third', so 'second' is never logged.
  act(() => switchApplication('hidden'));
  show({ key: 'second' });
  show({ key: 'third' });
  act(() => switchApplication('visible'));
  expect(loggedKeys()).toEqual(['first', 'first', 'third']);
});

it('logs once, with the final key, when it becomes enabled', () => {
  const { show, loggedKeys } = open({ ...radar, key: 'loading', enabled: false });
  show({ key: 'paris' });
  show({ enabled: true });
  // Disabling under an unchanged key keeps the memory of 'paris', so enabling again logs nothing.
  show({ enabled: false });
  show({ enabled: true });
  expect(loggedKeys()).toEqual(['paris']);

  // A different key while disabled clears the memory. Going back to 'paris' before enabling
  // therefore logs it a second time.
  show({ enabled: false, key: 'oslo' });
  show({ key: 'paris' });
  show({ enabled: true });
  expect(loggedKeys()).toEqual(['paris', 'paris']);
});

// An incomplete migration holds the event back just as `enabled: false` does, and the effect runs
// again when readiness changes.
it('logs nothing before the migration is complete', () => {
  const { migrate, logEvent } = open(radar, { complete: false });
  expect(logEvent).not.toHaveBeenCalled();
  migrate(migrated);
  expect(logEvent).toHaveBeenCalledOnce();
});

const suburb = {
  woeid: 12,
  name: 'Newtown',
  town: { name: 'Sydney' },
  region: { name: 'New South Wales' },
  country: { name: 'Australia' },
};

it('reports a place that has a town as its suburb', () => {
  // The place's own woeid, 12, wins over the fallback, 99.
  expect(getLocationAnalyticsFields(suburb, 99)).toEqual({
    zWoeID: '12',
    zSuburb: 'Newtown',
    zCity: 'Sydney',
    zState: 'New South Wales',
    zCountry: 'Australia',
  });
  // Without a town the name moves to `zCity`, and the fallback supplies the woeid. The fields
  // without a value are absent, not empty.
  expect(getLocationAnalyticsFields({ name: 'Oslo', town: null }, 99)).toEqual({
    zWoeID: '99',
    zCity: 'Oslo',
  });
  expect(getLocationAnalyticsFields(null)).toEqual({});
});

const current = { zLocationStatus: 'current_location', zAuthState: 'inferred' };
const picked = { zLocationStatus: 'user_selected', zAuthState: 'declared' };

// The third row is 'current_location' although the flag is false, because coordinates carry no
// woeid. In the last row the flag is true, but without an input there is no status at all.
it.each([
  [{ woeid: 12 }, false, 'woeid:12|', { zWoeID: '12', ...picked }],
  [{ woeid: 12 }, true, 'woeid:12|', { zWoeID: '12', ...current }],
  [{ latitude: 1.5, longitude: -2 }, false, 'coords:1.5,-2|', current],
  [null, true, '|', {}],
])(
  'builds the location view for the query input %j, ambient fallback: %s',
  (input, isAmbient, key, params) => {
    expect(getLocationScreenView(null, input, isAmbient)).toEqual({ key, params });
    // The place is appended after the query's part of the key, so a view gets a new key once its
    // place has loaded, even for the same input.
    expect(getLocationScreenView(suburb, input, isAmbient).key).toBe(
      `${key}12|Newtown|Sydney|New South Wales|Australia`,
    );
  },
);
