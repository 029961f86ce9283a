import assert from 'node:assert/strict';
import { FIRST_CARD, LONDON, onboarded, raiseSheet, walk } from '../walk.mjs';

const placed = [];
const written = {};
const WidgetBridge = {
  writeWidgetSettings: async ({ resolvedLang }) => void (written.language = resolvedLang),
  writeSavedLocations: async ([{ id }]) => void (written.place = id),
  writeLastKnownCoords: async (latitude) => void (written.latitude = Math.round(latitude)),
  canPinWidgets: async () => true,
  requestPinWidget: async (size) => placed.push(size) > 0,
  readPlacedWidgetCount: async () => placed.length,
  readCurrentLocationPlacements: async () => placed,
  getBackgroundPermissionOptionLabel: async () => 'Allow all the time',
};

const settings = {
  storage: onboarded(LONDON),
  permissions: { location: 'granted' },
  grants: true,
  ownModules: { WidgetBridge },
  extra: { featureDeveloperOverrides: { androidWidgetPromo: true, androidWidgetLocationPriming: true } },
};

walk(
  'a widget is pinned from the card, and the sheet asks for background location',
  settings,
  async (phone) => {
    const stored = (name) => phone.state.storage[`@zarvo-weather/${name}:v1`] ?? '';
    await phone.find(FIRST_CARD);
    assert.deepEqual(written, { language: 'en-GB', place: '1019', latitude: 36 });

    await raiseSheet(phone);
    await phone.bringIntoView('widget-promo-card');
    await phone.until('the impression', () => JSON.stringify(phone.calls).includes('next_impression'));

    const add = await phone.bringIntoView('Add Five hours ahead widget');
    await phone.scroll(add, { x: 440 });
    await phone.press(add);
    await phone.until('the pending pin', () => stored('widget-promo').includes('4x3'));

    phone.setAppState('background');
    phone.setAppState('active');
    await phone.find(/Allow all the time/);
    await phone.press('Continue');
    await phone.until('the request', () =>
      stored('widget-location-priming').includes('requestedBackgroundAt'),
    );
    assert.equal(phone.state.permissions.background, 'granted');
    assert.match(stored('widget-promo'), /pinnedAt/);
    await phone.find(FIRST_CARD);
  },
);
