// Android can start the next activity, with a React root of its own, before it has ended the last one.

import assert from 'node:assert/strict';
import { argumentsOf, control, FIRST_CARD, LONDON, NEW_ORLEANS, onboarded, walk } from '../walk.mjs';

// As on a mobile network: the last React root ends before a web link has been looked up.
await control({ latencyMs: 150 });

const settings = {
  permissions: { notifications: 'granted' },
  storage: {
    ...onboarded(LONDON, NEW_ORLEANS),
    '@zarvo-weather/migration:v1': '1',
    '@zarvo-weather/universal-links-flag:v1': '1',
  },
};
const daily = { messageId: '1', data: { type: 'daily', woeid: `${NEW_ORLEANS.woeid}` } };
const severe = { messageId: '1', data: { ...daily.data, type: 'severe', alertId: '13892' } };

async function untilForecast(phone) {
  await phone.find(FIRST_CARD);
  await phone.rest();
}

walk('links, taps and a new language still arrive after the last root has ended', settings, async (phone) => {
  await untilForecast(phone);
  phone.setAppState('background');
  phone.openActivity();
  await untilForecast(phone);
  phone.endLastRoot();

  await phone.press('Settings');
  await phone.press('Daily forecast');
  await phone.find('Daily forecast notifications');
  phone.openNotification(daily);
  await phone.find('3 weather alerts');
  phone.back();
  await phone.rest();
  assert.ok(!phone.texts().includes('Units'), 'the preferences are still open');

  phone.openLink('https://weather.zarvo.example/weather/new-orleans-1389?share_alert=13892');
  await phone.find('Back to alerts list');

  phone.setLocale({
    languageTag: 'de-DE',
    languageCode: 'de',
    regionCode: 'DE',
    measurementSystem: 'metric',
  });
  const channelNames = () => argumentsOf(phone, 'setNotificationChannelAsync').map(([, { name }]) => name);
  await phone.until('the channels to be renamed', () => channelNames().includes('Tägliche Vorhersage'));
});

const openings = {
  link: [(phone) => phone.openLink('zarvo-weather://1389'), '3 weather alerts'],
  'web link': [(phone) => phone.openLink('https://weather.zarvo.example/weather/seattle-1149'), 'Seattle'],
  'daily notification': [(phone) => phone.openNotification(daily), '3 weather alerts'],
  warning: [(phone) => phone.openNotification(severe), 'Back to alerts list'],
};
for (const [name, [open, outcome]] of Object.entries(openings))
  walk(`a ${name} that recreates the activity opens there, once`, settings, async (phone) => {
    await untilForecast(phone);
    phone.setAppState('background');
    phone.recreateActivity(() => open(phone));
    await phone.find(outcome);
    await phone.rest();
    await phone.find(outcome);
    const opens = argumentsOf(phone, 'logEvent').filter(([event]) => event === 'app_open');
    assert.equal(opens.length, name.endsWith('link') ? 1 : 0);
  });
