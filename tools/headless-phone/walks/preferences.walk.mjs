import assert from 'node:assert/strict';
import { FIRST_CARD, LONDON, onboarded, walk, raiseSheet } from '../walk.mjs';

const storage = onboarded(LONDON);
const storedAs = (phone, name) => phone.state.storage[`@zarvo-weather/${name}:v1`];
const hasCalled = (phone, pattern) => phone.calls.some((call) => pattern.test(JSON.stringify(call)));
const isClosed = (phone) => !phone.texts().includes('Send feedback');

async function openPreferences(phone) {
  await phone.find(FIRST_CARD);
  await phone.press('Settings');
  await phone.find('Send feedback');
}

walk(
  'units apply with the check button, and the back button keeps an appearance',
  { storage },
  async (phone) => {
    await openPreferences(phone);
    await phone.press(await phone.bringIntoView('units-option-imperial'));
    await phone.press('Apply units');
    await phone.until('the screen to close', () => isClosed(phone));
    assert.match(storedAs(phone, 'units-preference'), /IMPERIAL/);

    await phone.press('Settings');
    await phone.find('Send feedback');
    await phone.press(await phone.bringIntoView('display-option-light'));
    phone.back();
    await phone.until('the appearance to be saved', () => storedAs(phone, 'display-preference') === 'light');
  },
);

walk('the display card saves an appearance and shows the tip', { storage }, async (phone) => {
  await phone.find('Choose your display');
  await raiseSheet(phone);
  await phone.rest();
  await phone.press(await phone.bringIntoView('display-announcement-save'));
  await phone.find('display-preference-popover');
});

walk(
  'a missing privacy module is reported, and a missing mail application is explained',
  { storage, results: { IntentAndroid: { openURL: () => Promise.reject(new Error('No activity found')) } } },
  async (phone) => {
    await openPreferences(phone);
    await phone.press('Privacy');
    await phone.until('the report', () => hasCalled(phone, /privacy-links/));
    await phone.press('Send feedback');
    await phone.until('a dialog with a button', () =>
      hasCalled(phone, /Couldn't open email.*"buttonPositive":"OK"/),
    );
  },
);

walk(
  'the banner asks for the permission, and the time dialog sets the daily time',
  {
    storage,
    grants: true,
    results: {
      // As after a journey: the phone has a new time zone, and `Date` still the old one.
      ExpoLocalization: { getCalendars: () => [{ timeZone: 'Asia/Tokyo', uses24hourClock: true }] },
      RNCTimePicker: {
        open({ value, timeZoneName = 'Asia/Tokyo' }) {
          const shown = new Date(value).toLocaleTimeString('en-GB', { timeZone: timeZoneName });
          assert.equal(shown, '08:00:00');
          return { action: 'timeSetAction', timestamp: value - 90 * 60_000, utcOffset: 0 };
        },
      },
    },
  },
  async (phone) => {
    await openPreferences(phone);
    await phone.press('Daily forecast');
    // The button takes the row's place, where a second press would at first be ignored.
    await phone.rest(20);
    await phone.press('Allow');
    await phone.until('the banner to go', () => !phone.texts().includes('Allow notifications'));
    await phone.press('Daily forecast notifications');
    await phone.press('Notify me at');
    await phone.find(/^0?6:30$/);
    await phone.press('Back');
    await phone.find(/^0?6:30 · Current location$/);
  },
);
