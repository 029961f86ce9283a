import { expect, type Page } from '@playwright/test';
import { test } from './fixtures';
import { button, placeName, told } from './on-screen';
import { startOnboarded } from './onboarded';
import { recall, tapNotification } from './phone';
import { control, london, newYork, seattle, tokyo } from './weather-service';

const TOKYO = { latitude: 35.685, longitude: 139.751 };
const LONDON = { latitude: 51.5, longitude: -0.117 };

test.use({ locale: 'en-US', timezoneId: 'Europe/Oslo' });

const dailyTopic = (woeid: number, time = '0800') => `daily-${woeid}-en-US-imperial-${time}-Europe_Oslo`;

const expectTopics = (page: Page, topics: unknown[]) =>
  expect.poll(() => recall(page, 'push-topics')).toEqual(topics);

function startWithChoices(page: Page, locations: (number | 'current')[]) {
  const preferences = {
    severe: { enabled: true, severities: ['extreme'], locations },
    daily: { enabled: true, time: '08:00', locations },
  };
  return page.addInitScript(
    (record) => {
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
  await expectTopics(page, [dailyTopic(tokyo, '0645')]);
});

test('a tap opens its place at a cold start, and its alert through an open sheet', async ({
  page,
  context,
}) => {
  await context.grantPermissions(['notifications']);
  await control(page, { remoteConfig: { severeNotificationSettings: true } });
  await startOnboarded(page, london, newYork, seattle);
  await startWithChoices(page, [seattle]);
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

  // A severe push names only the geohash of its topic; the receipts know the place.
  await expectTopics(page, [dailyTopic(seattle), expect.stringMatching(/^severe-/)]);
  const geohash = (await recall(page, 'push-topics'))[1].split('-')[1];
  await button(page, 'Search places').click();
  await expect(page).toHaveURL('/places');
  await tapNotification(page, { type: 'severe', geohash });
  await expect(page).toHaveURL(`/alert-detail?woeid=${seattle}`);
  await page.keyboard.press('Escape');
  await expect(page).toHaveURL('/');
  await expect(placeName(page)).toHaveText('Seattle');
});

test('leaving the fence moves fence and topic', async ({ page, context }) => {
  await context.setGeolocation(TOKYO);
  await context.grantPermissions(['geolocation', 'notifications']);
  await control(page, { remoteConfig: { backgroundCurrentLocationReconcile: true } });
  await startOnboarded(page);
  await startWithChoices(page, ['current']);
  await page.addInitScript(() => (window.phoneSetup = { location: { isBackgroundGranted: true } }));
  const fences = async () => Object.values((await recall(page, 'geofences')) ?? {}).flat();

  await page.goto('/');
  await expectTopics(page, [dailyTopic(tokyo)]);
  await expect.poll(fences).toMatchObject([TOKYO]);

  await context.setGeolocation(LONDON);
  await page.evaluate(() => window.phone!.leaveGeofence());
  await expectTopics(page, [dailyTopic(london)]);
  expect(await fences()).toMatchObject([LONDON]);
  expect(await told(page, 'logHandledError')).toEqual([]);
});
