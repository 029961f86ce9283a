/*
 * Tests of the settings for severe weather and daily forecast notifications, worked by keyboard,
 * in both colour schemes and with an unknown type in the address. Every test starts with Seattle
 * saved and the severe settings switched on remotely. The browser's notification permission
 * decides whether the controls can be used, so a test either grants it before loading the page or
 * watches the screen change when it is granted later.
 */
import { expect, type Locator, type Page } from '@playwright/test';
import { findViolations } from './accessibility-scan';
import { test } from './fixtures';
import { button, placeName, tabTo, toggle } from './on-screen';
import { startOnboarded } from './onboarded';
import { backgroundAndResume, nativeCalls } from './phone';
import { control, seattle } from './weather-service';

async function pressByKeyboard(page: Page, target: Locator) {
  // Tab skips a disabled control, so tabTo would use up its presses and throw if it started too
  // early.
  await expect(target).toBeEnabled();
  await tabTo(page, target);
  await page.keyboard.press('Space');
}

// Both calls come before a test's first page.goto, since the seeded records are written as the
// page loads.
test.beforeEach(async ({ page }) => {
  await startOnboarded(page, seattle);
  await control(page, { remoteConfig: { severeNotificationSettings: true } });
});

test('both types can be set up by keyboard, and the preferences show their summaries', async ({
  page,
  context,
}) => {
  const { keyboard } = page;
  // Without the permission the switches and the time row are disabled, as the banner test shows.
  await context.grantPermissions(['notifications']);
  await page.goto('/');
  await expect(placeName(page)).toHaveText('Seattle');
  await button(page, 'Settings').press('Enter');

  await expect(button(page, 'Daily forecast')).toHaveAccessibleDescription(/^Off\. /);
  await pressByKeyboard(page, button(page, 'Warnings and advisories'));
  await pressByKeyboard(page, toggle(page, 'Severe weather notifications'));
  // Switching notifications on without a chosen location raises this message; the location is
  // added two steps later.
  await expect(page.getByRole('alert').filter({ hasText: 'Add a location.' })).toBeVisible();
  await pressByKeyboard(page, page.getByRole('checkbox', { name: 'Moderate' }));
  await pressByKeyboard(page, toggle(page, 'Seattle'));
  expect(await findViolations(page)).toEqual([]);
  await keyboard.press('Escape');
  await expect(button(page, 'Warnings and advisories')).toBeFocused();
  // Only Moderate was ticked here, so Extreme and Severe were selected beforehand.
  await expect(button(page, 'Warnings and advisories')).toContainText('Extreme, Severe & Moderate · Seattle');

  await pressByKeyboard(page, button(page, 'Daily forecast'));
  await pressByKeyboard(page, toggle(page, 'Daily forecast notifications'));
  await pressByKeyboard(page, toggle(page, 'Seattle'));
  const timeRow = button(page, 'Notify me at');
  // The time row starts at 8:00 AM, before any time has been chosen.
  await expect(timeRow).toHaveAccessibleDescription(/^8:00\sAM\. /);
  const dialog = page.getByRole('dialog', { name: 'Notify me at' });
  await timeRow.press('Enter');
  await expect(dialog).toBeVisible();
  await keyboard.press('Escape');
  // Closing the dialog gives the focus back to the row, so the next Enter can open it again
  // without tabbing.
  await expect(timeRow).toBeFocused();

  await keyboard.press('Enter');
  await expect(dialog.getByLabel('Notify me at')).toHaveValue('08:00');
  // Typed without focusing the field first, so the dialog must put the focus there itself. The
  // entry 07:52 is stored as 7:45, not as typed.
  await keyboard.type('0752');
  await keyboard.press('Enter');
  await expect(timeRow).toContainText(/7:45\sAM/);
  await expect(timeRow).toBeFocused();

  // The dialog closes with its route.
  await keyboard.press('Enter');
  await expect(dialog).toBeVisible();
  await page.goBack();
  await expect(dialog).toBeHidden();
  // The dialog was closed three times: by Escape, by Enter with a time, and by going back. The
  // first and the last count as a cancel, and the time is logged in 24-hour form after its
  // adjustment to 07:45.
  const outcomes = (await nativeCalls(page, 'logEvent'))
    .map(({ params }) => params)
    .filter((params) => params.zEventDescription?.startsWith('time_picker'));
  expect(outcomes.map((params) => params.zLinkText)).toEqual(['cancel', '07:45', 'cancel']);

  // One Escape leaves the daily settings for the preferences, and the second leaves the
  // preferences for the forecast.
  await keyboard.press('Escape');
  await expect(button(page, 'Daily forecast')).toContainText(/7:45\sAM · Seattle/);
  await keyboard.press('Escape');
  await expect(page).toHaveURL('/');
});

test('the banner stays legible through a theme change, and goes once notifications are allowed', async ({
  page,
  context,
}) => {
  // Opened without the notification permission, which is what brings up the banner and disables
  // the controls.
  await page.goto('/preferences/notification-settings/daily');
  const masterSwitch = toggle(page, 'Daily forecast notifications');
  const bannerTitle = page.getByText('Allow notifications', { exact: true });
  await expect(masterSwitch).toBeDisabled();
  await expect(button(page, 'Notify me at')).toBeDisabled();

  for (const [colorScheme, textColor] of [
    ['dark', 'rgb(20, 20, 20)'],
    ['light', 'rgb(245, 248, 250)'],
  ] as const) {
    await page.emulateMedia({ colorScheme });
    await expect(bannerTitle).toHaveCSS('color', textColor);
    // Polled, so that a scan made while the colours are still changing does not fail the test.
    await expect.poll(() => findViolations(page)).toEqual([]);
  }

  await context.grantPermissions(['notifications']);
  // The permission is granted outside the page; hiding and showing the page stands for the user's
  // return from the system settings.
  await backgroundAndResume(page);
  await expect(bannerTitle).toBeHidden();
  await expect(masterSwitch).toBeEnabled();
});

test('an unknown type leads to the not-found page', async ({ page }) => {
  // The last segment of the path names the type; daily, used above, is a valid one.
  await page.goto('/preferences/notification-settings/hourly');
  await expect(page.getByText("This screen doesn't exist.")).toBeVisible();
});
