// The screens that no feature's walk reaches.

import assert from 'node:assert/strict';
import { FIRST_CARD, LONDON, onboarded, raiseSheet, walk } from '../walk.mjs';

const storage = onboarded(LONDON);
/** The campaign runs in American English only. */
const american = { languageTag: 'en-US', languageCode: 'en', regionCode: 'US', measurementSystem: 'us' };

walk(
  'the sponsored card opens its sheet, whose button opens the campaign',
  { storage, locale: american, extra: { featureDeveloperOverrides: { showBrandPartnershipModule: true } } },
  async (phone) => {
    await raiseSheet(phone);
    await phone.press(await phone.bringIntoView('brand-partnership-card'));
    await phone.press('Zarvo x Orlo on Instagram');
    await phone.until('the link to open', () => phone.calls.some(({ method }) => method === 'openURL'));
    await phone.press('Close');
    await phone.until('the sheet to close', () => !phone.texts().includes('Zarvo x Orlo on Instagram'));
  },
);

for (const path of ['details?name=Ada', '_sitemap', 'nowhere'])
  walk(`no link opens /${path}, and back returns to the forecast`, { storage }, async (phone) => {
    await phone.find(FIRST_CARD);
    phone.openLink(`zarvo-weather://${path}`);
    await phone.find(/^This screen doesn.t exist/);
    phone.back();
    await phone.find(FIRST_CARD);
    assert.doesNotMatch(phone.texts().join(), /This screen/);
  });

walk(
  'the severe weather settings open from the preferences',
  {
    storage,
    grants: true,
    extra: { featureDeveloperOverrides: { severeNotificationSettings: true } },
  },
  async (phone) => {
    await phone.find(FIRST_CARD);
    await phone.press('Settings');
    await phone.press(await phone.bringIntoView('Warnings and advisories'));
    await phone.press('Allow');
    await phone.until('the banner to go', () => !phone.texts().includes('Allow notifications'));
    await phone.press('Severe weather notifications');
    await phone.rest();
    await phone.press(await phone.bringIntoView('switch-London'));
    await phone.rest();
    phone.back();
    await phone.find(/^Extreme.* · .*London$/);
  },
);
