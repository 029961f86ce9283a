/*
 * Tests of push notifications from subscription to tap: which topics the simulated phone is
 * subscribed to, where a tapped notification leads, and how a move of the device changes both
 * topic and geofence. Topics and geofences are read from the state that the phone keeps in
 * localStorage. Subscribing takes time, so the tests poll for the expected topics before they rely
 * on them.
 */
import { expect, type Page } from '@playwright/test';
import { test } from './fixtures';
import { button, placeName } from './on-screen';
import { startOnboarded } from './onboarded';
import { nativeCalls, readPhoneState, tapNotification } from './phone';
import { control, london, newYork, seattle, tokyo } from './weather-service';

/**
 * Device positions, not saved places: the application has to work out from them which place's
 * topic to use.
 */
const TOKYO = { latitude: 35.685, longitude: 139.751 };
const LONDON = { latitude: 51.5, longitude: -0.117 };

// Both values become part of the topic names, so they are fixed here and not left to the machine
// running the tests.
test.use({ locale: 'en-US', timezoneId: 'Europe/Oslo' });

/**
 * The topic holds all that shapes a forecast message: dailyTopic(1001, '0645') gives
 * daily-1001-en-US-imperial-0645-Europe_Oslo. The slash of the time zone becomes an underscore.
 */
const dailyTopic = (woeid: number, time = '0800') => `daily-${woeid}-en-US-imperial-${time}-Europe_Oslo`;

/**
 * Compares the whole list in order, so a leftover topic fails as much as a missing one.
 */
const expectTopics = (page: Page, topics: unknown[]) =>
  expect.poll(() => readPhoneState(page, 'push-topics')).toEqual(topics);

function seedPreferences(page: Page, locations: (number | 'current')[]) {
  const preferences = {
    severe: { enabled: true, severities: ['extreme'], locations },
    daily: { enabled: true, time: '08:00', locations },
  };
  return page.addInitScript(
    (record) => {
      // A missing key reads as undefined, so ??= writes the record just once; preferences changed
      // by the application survive a reload.
      localStorage['@zarvo-weather/notification-preferences:v1'] ??= JSON.stringify(record);
    },
    { version: 1, preferences },
  );
}

test('allowing notifications in onboarding subscribes, and a new time swaps the topic', async ({
  page,
  context,
}) => {
  await page.goto('/');
  await expect(button(page, 'Use my location')).toBeVisible();
  await context.setGeolocation(TOKYO);
  await context.grantPermissions(['geolocation', 'notifications']);
  await button(page, 'Use my location').click();
  await button(page, 'Allow notifications').click();
  await expectTopics(page, [dailyTopic(tokyo)]);

  await page.goto('/preferences/notification-settings/daily');
  await button(page, 'Notify me at').click();
  const time = page.getByRole('dialog', { name: 'Notify me at' }).getByLabel('Notify me at');
  await time.fill('06:45');
  await time.press('Enter');
  // The 0800 topic must be gone, otherwise the user would get two forecasts a day.
  await expectTopics(page, [dailyTopic(tokyo, '0645')]);
});

test('a notification tap opens its place at a cold start, and its alert while a sheet is open', async ({
  page,
  context,
}) => {
  await context.grantPermissions(['notifications']);
  await control(page, { remoteConfig: { severeNotificationSettings: true } });
  await startOnboarded(page, london, newYork, seattle);
  await seedPreferences(page, [seattle]);
  // Sets the notification that started the application. The id is a string, as in the taps below.
  await page.addInitScript((woeid) => {
    window.phoneSetup = { push: { initialNotification: { data: { type: 'daily', woeid } } } };
  }, String(newYork));
  await page.goto('/');
  await expect(placeName(page)).toHaveText('New York');

  await button(page, 'Search places').click();
  await expect(page).toHaveURL('/places');
  await tapNotification(page, { type: 'daily', woeid: String(london) });
  await expect(page).toHaveURL('/');
  await expect(placeName(page)).toHaveText('London');

  // A severe push carries only its topic's geohash; the subscription receipts map that to the place.
  await expectTopics(page, [dailyTopic(seattle), expect.stringMatching(/^severe-/)]);
  // The severe topic is second in the list, as checked just above, and the geohash follows its
  // first hyphen. A geohash contains no hyphen itself, so splitting there is enough.
  const geohash = (await readPhoneState(page, 'push-topics'))[1].split('-')[1];
  await button(page, 'Search places').click();
  await expect(page).toHaveURL('/places');
  await tapNotification(page, { type: 'severe', geohash });
  // The notification names no single alert, so the URL has a place but no alertId.
  await expect(page).toHaveURL(`/alert-detail?woeid=${seattle}`);
  await page.keyboard.press('Escape');
  await expect(page).toHaveURL('/');
  // The forecast beneath the sheet has moved from London to Seattle, the place that the geohash
  // stands for.
  await expect(placeName(page)).toHaveText('Seattle');
});

test('a geofence exit moves the geofence and the topic to the new position', async ({ page, context }) => {
  await context.setGeolocation(TOKYO);
  await context.grantPermissions(['geolocation', 'notifications']);
  await control(page, { remoteConfig: { backgroundCurrentLocationReconcile: true } });
  // No saved places: the topic can come only from the current location.
  await startOnboarded(page);
  await seedPreferences(page, ['current']);
  await page.addInitScript(() => (window.phoneSetup = { location: { isBackgroundGranted: true } }));
  // The stored state is an object of lists, and null before the first geofence; both become one
  // flat list.
  const fences = async () => Object.values((await readPhoneState(page, 'geofences')) ?? {}).flat();

  await page.goto('/');
  await expectTopics(page, [dailyTopic(tokyo)]);
  // Exactly one geofence around the position; toMatchObject ignores its other fields.
  await expect.poll(fences).toMatchObject([TOKYO]);

  await context.setGeolocation(LONDON);
  // The exit is triggered by hand after the new position is set, so its handler finds London.
  await page.evaluate(() => window.phone!.leaveGeofence());
  await expectTopics(page, [dailyTopic(london)]);
  // Read once without polling: the geofence must already have moved by the time the topic has
  // changed.
  expect(await fences()).toMatchObject([LONDON]);
  expect(await nativeCalls(page, 'logHandledError')).toEqual([]);
});
