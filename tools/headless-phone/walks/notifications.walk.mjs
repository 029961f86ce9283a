import assert from 'node:assert/strict';
import { argumentsOf, control, FIRST_CARD, LONDON, onboarded, place, walk } from '../walk.mjs';

const TASK = '@zarvo-weather/current-location-geofence';
const topicOf = (woeid) => `daily-${woeid}-en-GB-uk_hybrid-0800-Europe_London`;
const TOKYO_TOPIC = topicOf(1001);

const topicsOf = (phone, method) => argumentsOf(phone, method).map(([topic]) => topic);
const storedTopics = (phone) =>
  JSON.parse(
    phone.state.storage['@zarvo-weather/notification-receipts:v1'] ?? '{"receipts":[]}',
  ).receipts.map(({ receipt }) => receipt.topicName);

walk(
  'onboarding creates both channels and subscribes to the daily topic',
  { grants: true },
  async (phone) => {
    await phone.press('Use my location');
    await phone.press('Allow notifications');
    await phone.until('the registry', () => argumentsOf(phone, 'documentSet').length > 0);
    assert.deepEqual([...phone.state.topics], [TOKYO_TOPIC]);
    assert.deepEqual(storedTopics(phone), [TOKYO_TOPIC]);

    assert.deepEqual(
      argumentsOf(phone, 'setNotificationChannelAsync').map(([id, { name, importance }]) => [
        id,
        name,
        importance,
      ]),
      [
        ['daily-forecasts', 'Daily forecast', 6],
        ['severe-alerts', 'Warnings and advisories', 6],
      ],
    );
    assert.deepEqual([...new Set(topicsOf(phone, 'subscribeToTopic'))], [TOKYO_TOPIC]);
    assert.equal(argumentsOf(phone, 'signInAnonymously').length, 1);
    const [, database, path] = argumentsOf(phone, 'documentSet')[0];
    assert.deepEqual([database, path], ['brackwell', TOKYO_TOPIC.replace('daily-', 'active_topics_daily/')]);

    // A return to the foreground reaffirms, which reads the registry.
    const writes = argumentsOf(phone, 'documentSet').length;
    phone.setAppState('background');
    phone.setAppState('active');
    await phone.until('the reaffirmation', () => argumentsOf(phone, 'documentSet').length > writes);
    assert.deepEqual(argumentsOf(phone, 'logHandledError'), []);
  },
);

const dailyAtCurrentLocation = {
  severe: { enabled: false, severities: [], locations: [] },
  daily: { enabled: true, time: '08:00', locations: ['current'] },
};

walk(
  'a geofence exit moves the geofence and the topic, in a background task without a UI',
  {
    hasScreen: false,
    permissions: { location: 'granted', background: 'granted', notifications: 'granted' },
    storage: {
      '@zarvo-weather/notification-preferences:v1': JSON.stringify({
        version: 1,
        preferences: dailyAtCurrentLocation,
      }),
    },
  },
  async (phone) => {
    const { position } = phone.state;
    async function exitGeofence(exits) {
      phone.runTask(TASK, { eventType: 2, region: { latitude: 0, longitude: 0, radius: 2000 } });
      await phone.until(
        'the end of the task',
        () => argumentsOf(phone, 'notifyTaskFinishedAsync').length === exits,
      );
    }

    await exitGeofence(1);
    Object.assign(position, { latitude: 51.5, longitude: -0.117 });
    await exitGeofence(2);

    assert.deepEqual(storedTopics(phone), [topicOf(LONDON.woeid)]);
    assert.deepEqual([...phone.state.topics], [topicOf(LONDON.woeid)]);
    assert.deepEqual(topicsOf(phone, 'unsubscribeFromTopic'), [TOKYO_TOPIC]);
    const [name, { regions }] = argumentsOf(phone, 'startGeofencingAsync').at(-1);
    const { identifier, latitude, radius } = regions[0];
    assert.deepEqual([name, identifier, latitude, radius], [TASK, TASK, 51.5, 2000]);
    assert.deepEqual(argumentsOf(phone, 'logHandledError'), []);
  },
);

walk(
  'a tap opens its place, at launch and later; with notifications off, nothing signs in',
  {
    storage: onboarded(LONDON, place(1001, 'Tokyo')),
    permissions: { notifications: 'granted' },
    results: {
      NativeRNFBTurboMessaging: {
        getInitialNotification: () => ({ data: { type: 'daily', woeid: '1001' } }),
      },
    },
  },
  async (phone) => {
    await phone.find('Tokyo');
    await phone.find(FIRST_CARD);
    await phone.press('Search places');
    await phone.find('Edit');
    phone.openNotification({ data: { type: 'daily', woeid: `${LONDON.woeid}` } });
    await phone.until('the sheet to close', () => !phone.texts().includes('Edit'));
    await phone.find('London');

    assert.deepEqual(
      phone.calls.filter(({ module }) => /Auth|Firestore/.test(module)),
      [],
    );
  },
);

walk(
  'a recreated activity does not route the last tap again',
  { storage: onboarded(LONDON, place(1001, 'Tokyo')), permissions: { notifications: 'granted' } },
  async (phone) => {
    await phone.find('London');
    await phone.find(FIRST_CARD);
    phone.openNotification({ messageId: '1', data: { type: 'daily', woeid: '1001' } });
    await phone.find('Tokyo');
    phone.recreateActivity();
    await phone.find('London');
    await phone.until(
      'the kept notification',
      () => argumentsOf(phone, 'getInitialNotification').length === 2,
    );
    await phone.find(FIRST_CARD);
    await phone.rest();
    assert.ok(phone.texts().includes('London'));
  },
);

const severeFlag = { severeNotificationSettings: { value: 'true', source: 'remote' } };
const withSevereFlag = () => ({ result: true, constants: { values: severeFlag } });

walk(
  'a tapped warning that has ended opens its sheet, which closes when the service has answered',
  {
    storage: {
      ...onboarded(),
      '@zarvo-weather/notification-preferences:v1': JSON.stringify({
        version: 1,
        preferences: {
          severe: { enabled: true, severities: ['extreme'], locations: ['current'] },
          daily: { enabled: false, time: '08:00', locations: [] },
        },
      }),
    },
    permissions: { location: 'granted', notifications: 'granted' },
    results: { NativeRNFBTurboConfig: { activate: withSevereFlag, fetchAndActivate: withSevereFlag } },
  },
  async (phone) => {
    await phone.find(FIRST_CARD);
    await phone.until('the topic', () => phone.state.topics.size > 0);
    const [topic] = phone.state.topics;
    const [, geohash] = /^severe-(\w+)-/.exec(topic);
    await phone.rest();

    await control({ latencyMs: 1000 });
    phone.openNotification({ messageId: '1', data: { type: 'severe', geohash, alertId: 'ended' } });
    await phone.find('Close');
    await control({ latencyMs: 0 });
    await phone.until('the sheet to close', () => !phone.texts().includes('Close'));
    await phone.find(FIRST_CARD);
  },
);
