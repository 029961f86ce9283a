import { act, render } from '@testing-library/react';
import { StrictMode } from 'react';
import { MigrationContext, type MigrationResult } from '@/core/migration';
import { stubStore } from '@/core/storage/testing';
import { AppliedTheme } from '@packages/design-system';
import { nativeCalls } from '@packages/platform/testing';
import { useColorScheme } from '.';
import { getRenderedThemeName } from './display-preference';
import {
  DisplayPreferenceProvider,
  type DisplayPreferenceState,
  useDisplayPreference,
} from './display-preference-provider';

const flags = vi.hoisted(() => ({ lightModeEnabled: true }));
vi.mock('@/core/features', () => ({ useFeatures: () => flags }));

const savedKey = '@zarvo-weather/display-preference:v1';
const initialKey = '@zarvo-weather/display-preference-initial:v1';
const firstLaunch: MigrationResult = { ran: true, migrated: [], skipped: [], failed: [] };
const laterLaunch: MigrationResult = { ...firstLaunch, ran: false };

/** A device whose scheme a test can change. */
function stubDevice(scheme: 'light' | 'dark') {
  const media = Object.assign(new EventTarget(), { matches: scheme === 'dark' });
  vi.stubGlobal('matchMedia', () => media);
  return (changed: 'light' | 'dark') => {
    media.matches = changed === 'dark';
    media.dispatchEvent(new Event('change'));
  };
}

let store: ReturnType<typeof stubStore>;
let setDeviceScheme: ReturnType<typeof stubDevice>;

beforeEach(() => {
  store = stubStore();
  setDeviceScheme = stubDevice('light');
  flags.lightModeEnabled = true;
  phone!.log.length = 0;
});

async function start(result: MigrationResult | null = laterLaunch) {
  let appearance!: DisplayPreferenceState;
  let scheme = '';
  function Reader() {
    appearance = useDisplayPreference();
    scheme = useColorScheme();
    return null;
  }
  const tree = () => (
    <StrictMode>
      <MigrationContext value={{ complete: true, result }}>
        <DisplayPreferenceProvider>
          <AppliedTheme>
            <Reader />
          </AppliedTheme>
        </DisplayPreferenceProvider>
      </MigrationContext>
    </StrictMode>
  );
  const { rerender } = render(tree());
  await act(async () => {});
  return {
    appearance: () => appearance,
    scheme: () => scheme,
    choose: (action: (appearance: DisplayPreferenceState) => void) => act(async () => action(appearance)),
    setFlag: (lightModeEnabled: boolean) => {
      flags.lightModeEnabled = lightModeEnabled;
      return act(async () => rerender(tree()));
    },
  };
}

const failures = () => nativeCalls('logHandledError').map(({ attributes }) => attributes.stage);

describe('on a light device', () => {
  it.each<[string, Record<string, string>, MigrationResult | null, string, string | undefined, boolean]>([
    ['the first launch follows the device', {}, firstLaunch, 'light', 'system', true],
    ['an existing user stays on dark', {}, laterLaunch, 'dark', 'dark', true],
    ['without a migration result nothing is persisted', {}, null, 'dark', undefined, true],
    [
      'a persisted initial preference is used',
      { [initialKey]: 'system' },
      laterLaunch,
      'light',
      'system',
      true,
    ],
    ['a saved choice wins', { [savedKey]: 'dark' }, firstLaunch, 'dark', 'system', false],
    ['an invalid saved value is ignored', { [savedKey]: 'Light' }, laterLaunch, 'dark', 'dark', true],
  ])('%s', async (_, stored, result, theme, storedInitial, isAnnounced) => {
    for (const [key, text] of Object.entries(stored)) store.texts.set(key, text);
    const { appearance, scheme } = await start(result);

    expect([getRenderedThemeName(), scheme()]).toEqual([theme, theme]);
    expect(store.texts.get(initialKey)).toBe(storedInitial);
    expect(appearance().showAnnouncement).toBe(isAnnounced);
  });
});

it('previews a theme, reverts, and saves a choice from the announcement', async () => {
  const { appearance, scheme, choose } = await start();
  await choose(({ previewPreference }) => previewPreference('light'));
  expect([appearance().previewedPreference, scheme()]).toEqual(['light', 'light']);
  await choose(({ revertPreview }) => revertPreview());
  expect([appearance().previewedPreference, scheme()]).toEqual([undefined, 'dark']);
  expect(store.texts.has(savedKey)).toBe(false);

  await choose(({ saveAnnouncementPreference }) => saveAnnouncementPreference('system'));
  expect(appearance()).toMatchObject({
    storedPreference: 'system',
    showAnnouncement: false,
    showTooltip: true,
  });
  expect([store.texts.get(savedKey), scheme()]).toEqual(['system', 'light']);
  await choose(({ dismissTooltip }) => dismissTooltip());
  expect(appearance().showTooltip).toBe(false);
});

it('follows the device only under "system"', async () => {
  const { scheme, choose } = await start(firstLaunch);
  await act(async () => setDeviceScheme('dark'));
  expect(scheme()).toBe('dark');

  await choose(({ savePreference }) => savePreference('dark'));
  await act(async () => setDeviceScheme('light'));
  expect(scheme()).toBe('dark');
});

it('is dark while the flag is off, and restores the saved choice when it is on', async () => {
  store.texts.set(savedKey, 'light');
  flags.lightModeEnabled = false;
  const { appearance, scheme, setFlag } = await start();
  const off = { enabled: false, storedPreference: undefined, showAnnouncement: false };
  expect(appearance()).toMatchObject(off);
  expect(scheme()).toBe('dark');

  await setFlag(true);
  expect(appearance()).toMatchObject({ enabled: true, storedPreference: 'light' });
  expect(scheme()).toBe('light');
  await setFlag(false);
  expect(appearance()).toMatchObject(off);
  expect(scheme()).toBe('dark');
});

it('reports storage failures and keeps the choice in memory', async () => {
  store.failReads(99);
  const { appearance, scheme, choose } = await start(firstLaunch);
  expect(appearance()).toMatchObject({ storedPreference: undefined, showAnnouncement: false });
  expect(store.texts.has(initialKey)).toBe(false);
  expect(new Set(failures())).toEqual(new Set(['hydrate-initial', 'hydrate']));

  store.failWrites();
  await choose(({ savePreference }) => savePreference('light'));
  expect([appearance().storedPreference, scheme()]).toEqual(['light', 'light']);
  expect(failures().at(-1)).toBe('persist');
});
