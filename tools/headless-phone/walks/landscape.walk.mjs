import {
  assertClearOfSideInsets,
  FIRST_CARD,
  LANDSCAPE,
  LONDON,
  NEW_ORLEANS,
  onboarded,
  openRadar,
  walk,
} from '../walk.mjs';

walk(
  'onboarding and the first tip keep clear of the side insets',
  { ...LANDSCAPE, grants: true },
  async (phone) => {
    await phone.find('Use my location');
    await assertClearOfSideInsets(phone);
    await phone.press(await phone.bringIntoView('Use my location'));
    await phone.find('Allow notifications');
    await assertClearOfSideInsets(phone);
    await phone.press(await phone.bringIntoView('Allow notifications'));
    await phone.find('Manage weather notifications and settings here.');
    await assertClearOfSideInsets(phone);
  },
);

walk(
  'the forecast and the places keep clear of the side insets',
  { ...LANDSCAPE, storage: onboarded(NEW_ORLEANS, LONDON) },
  async (phone) => {
    await phone.find(FIRST_CARD);
    await phone.find(/^Illumination/);
    await assertClearOfSideInsets(phone);

    await phone.press('Search places');
    await phone.find('Edit');
    await assertClearOfSideInsets(phone);
    await phone.press('Edit');
    await phone.find('Reorder London');
    await assertClearOfSideInsets(phone);
  },
);

walk(
  'the outage toast keeps clear of the side insets',
  { ...LANDSCAPE, storage: onboarded(LONDON), isOffline: true },
  async (phone) => {
    await phone.find('No internet connection');
    await assertClearOfSideInsets(phone);
  },
);

walk(
  'the radar keeps clear of the side insets',
  { ...LANDSCAPE, storage: onboarded(LONDON) },
  async (phone) => {
    await openRadar(phone);
    await assertClearOfSideInsets(phone);
  },
);

walk(
  'the share preview keeps clear of the side insets, and scrolls to its button',
  { ...LANDSCAPE, storage: onboarded(LONDON) },
  async (phone) => {
    await phone.find(FIRST_CARD);
    await phone.press('Share');
    await phone.find('New image');
    await assertClearOfSideInsets(phone);
    await phone.press(await phone.bringIntoView('Colour'));
    await assertClearOfSideInsets(phone);
  },
);
