import assert from 'node:assert/strict';
import { FIRST_CARD, LONDON, onboarded, walk } from '../walk.mjs';

const storage = onboarded(LONDON);

/** The native calls that mark the steps of the start-up. */
const MILESTONES = {
  'push handler': /eventsAddListener \["messaging_message_received"/,
  'map token': /^setAccessToken/,
  'splash held': /^preventAutoHideAsync/,
  'analytics collection': /^setAnalyticsCollectionEnabled \[true/,
  'telemetry start': /^isStarted/,
  'property section': /zPropertySection/,
  'edition fields': /"zLocale":"en-gb"/,
  'telemetry ready': /launch\.embrace_init/,
  'analytics library': /^setConsent/,
  'first weather': /launch\.first_visible_weather_rendered/,
};

/** The given milestones in the order in which they were first reached; one that was not is left out. */
function reached(phone, names) {
  const calls = phone.calls
    .filter(({ module }) => /^(NativeRNFB|Embrace|RNMBX|ExpoSplash)/.test(module))
    .map(({ method, args }) => `${method} ${JSON.stringify(args)}`);
  return names
    .map((name) => ({ name, at: calls.findIndex((call) => MILESTONES[name].test(call)) }))
    .filter(({ at }) => at >= 0)
    .sort((one, other) => one.at - other.at)
    .map(({ name }) => name);
}

walk('a physical device starts its services in order', { storage, needsNewProcess: true }, async (phone) => {
  await phone.find(FIRST_CARD);
  assert.deepEqual(reached(phone, Object.keys(MILESTONES)), Object.keys(MILESTONES));
});

walk(
  'a headless start registers the push handler and the geofence task, and nothing of the root layout',
  { storage, hasScreen: false },
  async (phone) => {
    const wasCalled = (name) => phone.calls.some(({ method }) => method === name);
    phone.runTask('@zarvo-weather/current-location-geofence', { eventType: 1, region: {} });
    await phone.until('the end of the task', () => wasCalled('notifyTaskFinishedAsync'));

    // expo-task-manager warns about a task that nobody has defined.
    assert.deepEqual(phone.warnings, []);
    assert.deepEqual(reached(phone, Object.keys(MILESTONES)), ['push handler']);
  },
);

walk(
  'a malformed flag snapshot stops the start before the push handler exists',
  { hasScreen: false, extra: { featureDefaults: { advertisingEnabled: 'yes' } } },
  (phone) => {
    const [problem] = phone.problems.splice(0);
    assert.match(problem, /featureDefaults\.advertisingEnabled must be a boolean/);
    assert.deepEqual(reached(phone, Object.keys(MILESTONES)), []);
  },
);

const TELEMETRY_THEN_ANALYTICS = ['telemetry start', 'telemetry ready', 'analytics library'];

walk(
  'an emulator starts analytics without telemetry',
  { storage, needsNewProcess: true, results: { ExpoDevice: { isDevice: false } } },
  async (phone) => {
    await phone.find(FIRST_CARD);
    assert.deepEqual(reached(phone, TELEMETRY_THEN_ANALYTICS), ['analytics library']);
  },
);

const telemetryStart = Promise.withResolvers();
walk(
  'analytics waits for telemetry and starts when that fails; the weather waits for neither',
  {
    storage,
    needsNewProcess: true,
    results: {
      EmbraceManager: { isStarted: () => false, startNativeEmbraceSDK: () => telemetryStart.promise },
    },
  },
  async (phone) => {
    await phone.find(FIRST_CARD);
    assert.deepEqual(reached(phone, TELEMETRY_THEN_ANALYTICS), ['telemetry start']);

    telemetryStart.resolve(false);
    await phone.until('the analytics library', () => reached(phone, ['analytics library']).length > 0);
    assert.deepEqual(reached(phone, ['telemetry ready']), []);
  },
);

const storedFlags = { values: { universalLinksEnabled: { value: 'false', source: 'remote' } } };
walk(
  'stored remote flags apply while the Firebase server does not respond',
  {
    storage,
    results: {
      NativeRNFBTurboConfig: {
        activate: () => ({ result: false, constants: storedFlags }),
        fetchAndActivate: () => new Promise(() => {}),
      },
    },
  },
  async (phone) => {
    await phone.find(FIRST_CARD);
    await phone.until(
      'the stored flag',
      () => phone.state.storage['@zarvo-weather/universal-links-flag:v1'] === '0',
    );
    const methods = phone.calls
      .filter(({ module }) => module === 'NativeRNFBTurboConfig')
      .map(({ method }) => method);
    // No ensureInitialized: on a device it blocks every native module until a fetch has ended.
    assert.deepEqual(methods, ['setDefaults', 'setConfigSettings', 'activate', 'fetchAndActivate']);
  },
);

const fail = () => Promise.reject(new Error('The service is unavailable'));

walk(
  'the logger bridge takes a failure of the push-topic package to telemetry',
  {
    permissions: { notifications: 'granted' },
    storage: {
      ...storage,
      '@zarvo-weather/notification-preferences:v1': JSON.stringify({
        version: 1,
        preferences: {
          severe: { enabled: false, severities: [], locations: [] },
          daily: { enabled: true, time: '08:00', locations: [LONDON.woeid] },
        },
      }),
    },
    results: { NativeRNFBTurboFirestoreDocument: { documentSet: fail } },
  },
  (phone) =>
    phone.until('the handled error', () =>
      phone.calls.some(
        ({ method, args }) =>
          method === 'logHandledError' && args.some((arg) => arg?.code === 'registry_write_failed'),
      ),
    ),
);

const failures = {
  log_event: { NativeRNFBTurboAnalytics: { logEvent: fail } },
  'remote-config-initialize': { NativeRNFBTurboConfig: { setDefaults: fail } },
};
for (const [stage, results] of Object.entries(failures)) {
  walk(`a native failure reaches telemetry with the stage ${stage}`, { storage, results }, (phone) =>
    phone.until('the handled error', () =>
      phone.calls.some(
        ({ method, args }) => method === 'logHandledError' && args.some((arg) => arg?.stage === stage),
      ),
    ),
  );
}
