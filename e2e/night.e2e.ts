/*
 * Plays a night during which the application stays open, and checks that the details, the cards
 * and both unit systems move on to the new day. Two clocks are involved, the weather service's and
 * the browser's, and they are set to the same moment each time. The evening's hourly reading for
 * tomorrow is kept, so that it can be recognised the next morning as today's.
 */
import { expect, type Page } from '@playwright/test';
import { test } from './fixtures';
import { button, option, raiseSheet, weatherSheet } from './on-screen';
import { startOnboarded } from './onboarded';
import { nativeCalls } from './phone';
import { control, newYork } from './weather-service';

/**
 * The two moments are 11.5 hours apart and lie on either side of midnight in New York.
 */
const evening = '2026-04-14T20:10:00-04:00';
const morning = '2026-04-15T07:40:00-04:00';

const firstCard = (page: Page, name: string) =>
  weatherSheet(page).getByRole('heading', { name, exact: true });

async function chooseUnits(page: Page, name: string) {
  await button(page, 'Settings').click();
  await option(page, name).click();
  await button(page, 'Apply units').click();
  await expect(page).toHaveURL('/');
}

test("after a night in front, every screen shows the new day's weather, in both units", async ({ page }) => {
  test.setTimeout(120_000);
  await startOnboarded(page, newYork);
  await control(page, { clock: evening, remoteConfig: { clickthroughConditionsEnabled: true } });
  // Installed before the page loads, so that the application's timers run on the simulated clock
  // from the start.
  await page.clock.install({ time: evening });
  await page.goto('/');
  await expect(firstCard(page, 'Tonight')).toBeVisible();
  await expect(weatherSheet(page)).toContainText('mph');
  await chooseUnits(page, 'Metric');
  await raiseSheet(page);
  await weatherSheet(page).getByRole('button', { name: /km\/h/ }).click();

  const chart = page.getByRole('slider', { name: /^Hourly / });
  const tab = (name: string) => page.getByRole('tab', { name });
  await tab('Tomorrow').click();
  await page.getByTestId('hourly-bar-21').click();
  // \s also matches the narrow no-break space that some browsers put before AM and PM.
  await expect(chart).toHaveAttribute('aria-valuetext', /^9\sPM, /);
  const nextEvening = (await chart.getAttribute('aria-valuetext'))!;
  await tab('Today').click();
  await page.getByTestId('hourly-bar-21').click();
  await expect(chart).toHaveAttribute('aria-valuetext', /^9\sPM, /);
  // If both evenings read the same, the comparison after the night would prove nothing.
  await expect(chart).not.toHaveAttribute('aria-valuetext', nextEvening);
  // Until the impressions of the cards behind the details are logged.
  await page.clock.runFor(3000);
  const events = await nativeCalls(page, 'logEvent');

  // The service moves first, so that a request triggered by the browser's jump already gets the
  // morning's weather.
  await control(page, { clock: morning });
  await page.clock.fastForward(Date.parse(morning) - Date.parse(evening));
  await expect(firstCard(page, 'Today')).toBeAttached();
  // The change of day happens by itself, so it must not log any analytics event.
  expect(await nativeCalls(page, 'logEvent')).toEqual(events);
  // Bar 21 is still selected, and today is now the day that was tomorrow: its 9 PM reading must be
  // the one kept the evening before.
  await expect(chart).toHaveAttribute('aria-valuetext', nextEvening);
  // Only a new response has the day after.
  await tab('Tomorrow').click();
  await expect(chart).toBeVisible();
  await button(page, 'Close condition details').click();
  await expect(firstCard(page, 'Today')).toBeVisible();

  // The night was spent in metric, so this checks that the other units do not bring back the
  // evening's weather.
  await chooseUnits(page, 'Non-metric');
  await expect(weatherSheet(page)).toContainText('mph');
  await expect(firstCard(page, 'Today')).toBeVisible();
});
