import { act, fireEvent, screen } from '@testing-library/react';
import { Pressable } from 'react-native';
import { config } from '@/core/config';
import { stubStore } from '@/core/storage/testing';
import {
  SavedPlacesPopover,
  useDismissSavedPlacesPopover,
  useDismissUserSettingsPopover,
  UserSettingsPopover,
} from './first-run-tips';
import { renderFor } from './testing';

const pressed = vi.fn<() => void>();

function Toolbar() {
  const dismissFirst = useDismissUserSettingsPopover();
  const dismissSecond = useDismissSavedPlacesPopover();
  return (
    <Pressable
      testID="places"
      onPress={() => {
        dismissFirst();
        dismissSecond();
        pressed();
      }}
    />
  );
}

const showHome = (completedInSession = true) =>
  renderFor(
    { onboarding: { isComplete: true, completedInSession } },
    <UserSettingsPopover>
      <SavedPlacesPopover>
        <Toolbar />
      </SavedPlacesPopover>
    </UserSettingsPopover>,
  );

// Motion is reduced in tests, so the animations finish at once.
const settle = () => act(() => new Promise<void>((resolve) => void setTimeout(resolve, 50)));
const tip = () => screen.queryByRole('alert')?.textContent ?? null;
const settingsTip = 'Manage weather notifications and settings here.';
const placesTip = 'Your saved places are here. Add or edit them anytime.';
const { userSettingsPopoverStorageKey: settingsKey, savedPlacesPopoverStorageKey: placesKey } = config;

let store: ReturnType<typeof stubStore>;
beforeEach(() => {
  store = stubStore();
  window.phone!.log.length = 0;
});

it('shows one tip after the other, each until the first touch', async () => {
  await showHome();
  await settle();
  expect(tip()).toBe(settingsTip);
  expect([...store.texts]).toEqual([[settingsKey, '{"version":1,"seen":true}']]);

  fireEvent.click(screen.getByTestId('places'));
  await settle();
  expect(tip()).toBe(placesTip);
  expect(pressed).toHaveBeenCalledOnce();
  fireEvent.mouseDown(screen.getByTestId('places'));
  await settle();
  expect(tip()).toBeNull();
  expect([...store.texts.keys()]).toEqual([settingsKey, placesKey]);
});

it('skips a tip whose key holds any value', async () => {
  store.texts.set(settingsKey, '');
  await showHome();
  await settle();
  expect(tip()).toBe(placesTip);
});

it('shows no tip on later launches, or when the storage read fails', async () => {
  const { unmount } = await showHome(false);
  await settle();
  expect(tip()).toBeNull();
  unmount();

  store.failReads(2);
  await showHome();
  await settle();
  expect(tip()).toBeNull();
  expect(window.phone!.log.at(-1)).toMatchObject({
    call: 'logHandledError',
    detail: { attributes: { feature: 'onboarding', stage: 'user_settings_popover' } },
  });
});
