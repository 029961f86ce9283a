import { expect } from '@playwright/test';
import { resources } from '../src/i18n/tables';
import { test } from './fixtures';
import { button } from './on-screen';
import { startOnboarded } from './onboarded';
import { london } from './weather-service';

test.use({ locale: 'de-AT' });

const devices = [
  ['de-AT', 'de-DE'],
  ['es-AR', 'es-MX'],
  ['fr-CH', 'fr-FR'],
  ['no-NO', 'nb-NO'],
  ['pt-AO', 'pt-BR'],
  ['zh-TW', 'zh-Hant-TW'],
  ['zh-HK', 'zh-Hans-CN'],
] as const;

test('texts, requests and the lang attribute follow the device language, also when it changes', async ({
  page,
}) => {
  await startOnboarded(page, london);
  let requestedLanguage: unknown;
  page.on('request', (request) => {
    const body = request.url().includes('/graphql') ? request.postDataJSON() : undefined;
    if (body?.operationName === 'GetCurrentConditions') requestedLanguage = body.variables.lang;
  });
  await page.goto('/');

  for (const [device, language] of devices) {
    await page.evaluate((tag) => {
      if (navigator.languages[0] === tag) return;
      Object.defineProperty(navigator, 'languages', { value: [tag], configurable: true });
      dispatchEvent(new Event('languagechange'));
    }, device);
    await expect(page.locator('html')).toHaveAttribute('lang', language);
    await expect(button(page, resources[language].translation.forecast.toolbarSettingsLabel)).toBeVisible();
    await expect.poll(() => requestedLanguage).toBe(language);
  }
});
