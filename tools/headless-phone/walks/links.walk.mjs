import assert from 'node:assert/strict';
import {
  argumentsOf,
  control,
  FIRST_CARD,
  LONDON,
  NEW_ORLEANS,
  onboarded,
  PLACES_KEY,
  walk,
} from '../walk.mjs';

// As on a mobile network: after a relaunch, the last React root ends before a web link has been looked up.
await control({ latencyMs: 150 });

const SITE = 'https://weather.zarvo.example';
const BROWSER = 'org.example.browser';
const HOSTILE_LINKS = [
  'zarvo-weather://///a:1',
  'zarvo-weather://x?__expo_url=https://[',
  'zarvo-weather://x?__expo_url=zarvo-weather:///%25',
  'zarvo-weather://%E0%A4%A?%=%',
  'zarvo-weather://\\%',
  'zarvo-weather:https://',
  'zarvo-weather://///evil.test',
  `zarvo-weather://x?${'a=1&'.repeat(25_000)}`,
  'https://[',
];

/** A returning user: web links resolve only with the records that an earlier launch has left. */
const returning = (link, ...places) => ({
  link,
  storage: {
    ...onboarded(...places),
    '@zarvo-weather/migration:v1': '1',
    '@zarvo-weather/universal-links-flag:v1': '1',
  },
  results: {
    ExpoWebBrowser: {
      getCustomTabsSupportingBrowsersAsync: () => ({ browserPackages: [BROWSER], servicePackages: [] }),
      openBrowserAsync: () => ({ type: 'opened' }),
    },
  },
});

walk(
  'a link selects its page at launch, and closes an open sheet later',
  returning('zarvo-weather://1389', LONDON, NEW_ORLEANS),
  async (phone) => {
    await phone.find('3 weather alerts');
    await phone.press('Search places');
    await phone.find('Edit');
    phone.openLink(`${SITE}/weather/seattle-1149?source=share`);
    await phone.until('the saved place', () => phone.state.storage[PLACES_KEY].includes('Seattle'));
    await phone.until('the sheet to close', () => !phone.texts().includes('Edit'));
    await phone.rest();
    assert.match(phone.texts().join(), /^Seattle,/);
    phone.openLink(`${SITE}/manage-places`);
    await phone.find('Reorder Seattle');
  },
);

walk(
  'a recreated activity applies no link again',
  { ...returning(`${SITE}/weather/seattle-1149`, LONDON), needsNewProcess: true },
  async (phone) => {
    const untilSaved = (name) =>
      phone.until(`${name} to be saved`, () => phone.state.storage[PLACES_KEY].includes(name));
    const opens = () => argumentsOf(phone, 'logEvent').filter(([name]) => name === 'app_open').length;
    await untilSaved('Seattle');
    phone.openLink(`${SITE}/weather/new-orleans-1389`);
    await untilSaved('New Orleans');
    await phone.until('both to be logged', () => opens() === 2);

    Object.assign(phone.state.storage, onboarded(LONDON));
    phone.recreateActivity();
    await phone.find('London');
    await phone.find(FIRST_CARD);
    await phone.rest();
    assert.doesNotMatch(phone.state.storage[PLACES_KEY], /Seattle|New Orleans/);
    assert.equal(opens(), 2);
  },
);

walk(
  'a shared alert opens at launch',
  returning(`${SITE}/weather/new-orleans-1389?share_alert=13892`, LONDON),
  async (phone) => {
    await phone.find('Back to alerts list');
    // Only the second alert has no end.
    await phone.until('the second alert', () => !phone.texts().includes('To'));
    phone.back();
    await phone.find('3 weather alerts');
  },
);

walk(
  'a slow page opens in a Custom Tab, over the forecast',
  returning(`${SITE}/weather/valletta-1500`, LONDON),
  async (phone) => {
    await phone.find(FIRST_CARD);
    const [[url, { browserPackage }]] = argumentsOf(phone, 'openBrowserAsync');
    assert.deepEqual([url, browserPackage], [phone.state.link, BROWSER]);
  },
);

walk(
  'hostile links neither crash the router nor leave the application',
  returning(HOSTILE_LINKS[0], LONDON, NEW_ORLEANS),
  async (phone) => {
    await phone.find(/^This screen doesn.t exist/);
    phone.back();
    await phone.find(FIRST_CARD);
    for (const link of HOSTILE_LINKS) {
      phone.openLink(link);
      await phone.rest();
    }
    phone.openLink('zarvo-weather://1389');
    await phone.find('3 weather alerts');
    assert.deepEqual(argumentsOf(phone, 'openURL'), []);
  },
);

walk(
  'the web link to manage-places opens that screen at launch',
  returning(`${SITE}/manage-places`, LONDON),
  async (phone) => {
    await phone.find('Reorder London');
    phone.back();
    await phone.find(FIRST_CARD);
  },
);
