// Results of the native modules. A linked method that is not listed here exists and returns undefined.

import { getRandomValues } from 'node:crypto';
import { setTimeout as sleep } from 'node:timers/promises';
import { withNoOpFallback } from './engine.mjs';

const TIME_ZONE = 'Europe/London';
// The zone of every `Date`, which on a phone is the one that it reports.
process.env.TZ = TIME_ZONE;

/** The network as on Android: absolute URLs only, and no plain HTTP unless the build allows it. */
function createFetchModule(SharedObject, state) {
  const { manifest, route } = state;
  const allowsPlainHttp = JSON.stringify(manifest.plugins).includes('"usesCleartextTraffic":true');
  class NativeResponse extends SharedObject {}
  for (const name of ['status', 'statusText', 'url', 'redirected', '_rawHeaders']) {
    function get() {
      return name === '_rawHeaders' ? [...this.fetched.headers] : this.fetched[name];
    }
    Object.defineProperty(NativeResponse.prototype, name, { get });
  }
  NativeResponse.prototype.text = function () {
    return this.fetched.text();
  };
  class NativeRequest {
    #abort = new AbortController();
    constructor(response) {
      this.response = response;
    }
    async start(url, { method, headers }, body) {
      const { protocol, hostname } = new URL(url);
      if (protocol === 'http:' && !allowsPlainHttp)
        throw new Error(`CLEARTEXT communication to ${hostname} not permitted by network security policy`);
      if (state.isOffline) throw new Error(`Unable to resolve host "${hostname}"`);
      this.response.fetched = await fetch(route(url), {
        method,
        headers,
        body,
        signal: this.#abort.signal,
      });
    }
    cancel() {
      this.#abort.abort();
    }
  }
  return { NativeRequest, NativeResponse };
}

export function fakeServices({ copy }, state, { later, emit, setAppState }) {
  const { screen, insets, fontScale, storage, permissions, manifest } = state;
  const pixels = { width: screen.width * 3, height: screen.height * 3, scale: 3, fontScale, densityDpi: 480 };
  const callBack = (callback, ...args) => later(() => callback(...copy(args)));
  const permission = (name) => {
    const status = permissions[name] ?? 'undetermined';
    return { status, granted: status === 'granted', canAskAgain: true, expires: 'never' };
  };
  /** The system asks in an activity of its own. Its answer arrives after the return from there. */
  async function request(name) {
    if (!permissions[name]) {
      setAppState('background');
      await sleep(30);
      permissions[name] = state.grants ? 'granted' : 'denied';
      setAppState('active');
    }
    return permission(name);
  }
  const position = () => ({ coords: { ...state.position, accuracy: 20 }, timestamp: Date.now() });
  const remote = { values: {}, lastFetchTime: 0, lastFetchStatus: 'no_fetch_yet', fetchTimeout: 60 };
  const remoteResult = () => ({ result: true, constants: remote });
  let topicOperations = Promise.resolve();
  /** Google's library carries topic operations out one at a time: late rather than never. */
  const changeTopics = (method) => (topic) =>
    (topicOperations = topicOperations.then(async () => {
      await sleep(20);
      state.topics[method](topic);
    }));

  const turbo = {
    NativeAnimatedModule: {
      startAnimatingNode: (_id, _tag, _config, end) => callBack(end, { finished: true }),
    },
    NativeReactNativeFeatureFlagsCxx: withNoOpFallback({ isRaw: true }),
    NativeMicrotasksCxx: { isRaw: true, queueMicrotask },
    NativePerformanceCxx: withNoOpFallback({
      isRaw: true,
      now: () => performance.now(),
      timeOrigin: () => 0,
    }),
    NativeIdleCallbacksCxx: {
      isRaw: true,
      requestIdleCallback: (work) => later(() => work({ didTimeout: false, timeRemaining: () => 10 }), 1),
      cancelIdleCallback: clearTimeout,
    },
    PlatformConstants: {
      constants: { Version: state.apiLevel, reactNativeVersion: { major: 0, minor: 88 } },
    },
    DeviceInfo: { constants: { Dimensions: { windowPhysicalPixels: pixels, screenPhysicalPixels: pixels } } },
    SourceCode: { constants: { scriptURL: 'assets://index.android.bundle' } },
    IntentAndroid: { getInitialURL: async () => state.link ?? null },
    I18nManager: { constants: { isRTL: false } },
    AppState: {
      get constants() {
        return { initialAppState: state.appState };
      },
      getCurrentAppState: (callback) => callBack(callback, { app_state: state.appState }),
    },
    Appearance: {
      getColorScheme: () => state.chosenScheme ?? state.colorScheme,
      // Applied on the main thread, after the call. Only a change is reported.
      setColorScheme: (scheme) =>
        void later(() => {
          const shown = state.chosenScheme ?? state.colorScheme;
          state.chosenScheme = ['light', 'dark'].includes(scheme) ? scheme : undefined;
          const colorScheme = state.chosenScheme ?? state.colorScheme;
          if (colorScheme !== shown) emit('appearanceChanged', { colorScheme });
        }),
    },
    AccessibilityInfo: {
      isReduceMotionEnabled: (callback) => callBack(callback, false),
      isTouchExplorationEnabled: (callback) => callBack(callback, false),
    },
    RNCSafeAreaContext: { constants: { initialWindowMetrics: { insets, frame: { x: 0, y: 0, ...screen } } } },
    RNCAsyncStorage: {
      multiGet: (keys, callback) =>
        callBack(
          callback,
          null,
          keys.map((key) => [key, storage[key] ?? null]),
        ),
      multiSet: (pairs, callback) =>
        void (Object.assign(storage, Object.fromEntries(pairs)), callBack(callback)),
      multiRemove: (keys, callback) => void (keys.forEach((key) => delete storage[key]), callBack(callback)),
    },
    RNMBXModule: {
      constants: {
        StyleURL: {},
        StyleSource: { DefaultSourceID: 'composite' },
        EventTypes: { MapIdle: 'mapidle', CameraChanged: 'camerachanged' },
        CameraModes: { Flight: 1, Ease: 2, Linear: 3, Move: 4, None: 5 },
      },
    },
    EmbraceManager: { isStarted: () => true },
    ReanimatedModule: { installTurboModule: () => true },
    NativeRNFBTurboApp: {
      constants: {
        NATIVE_FIREBASE_APPS: [{ appConfig: { name: '[DEFAULT]' }, options: { appId: '1:0:android:0' } }],
      },
    },
    NativeRNFBTurboAuth: {
      constants: { APP_LANGUAGE: {}, APP_USER: {} },
      signInAnonymously: () => ({ user: { uid: 'anonymous', isAnonymous: true } }),
    },
    NativeRNFBTurboFirestoreDocument: {
      documentGet: (_app, _database, path) => ({ path, exists: false, metadata: [false, false] }),
    },
    NativeRNFBTurboMessaging: {
      getToken: () => 'token',
      /** The library also keeps a notification that was tapped while the application ran. */
      getInitialNotification() {
        const { notification = null } = state;
        state.notification = undefined;
        return notification;
      },
      hasPermission: () => Number(permissions.notifications === 'granted'),
      subscribeToTopic: changeTopics('add'),
      unsubscribeFromTopic: changeTopics('delete'),
    },
    NativeRNFBTurboConfig: {
      constants: remote,
      setConfigSettings: remoteResult,
      setDefaults: remoteResult,
      ensureInitialized: remoteResult,
      activate: remoteResult,
      fetchAndActivate: remoteResult,
    },
  };

  const expo = (SharedObject) => ({
    ExponentConstants: { manifest: JSON.stringify(manifest), executionEnvironment: 'bare' },
    ExpoDevice: { isDevice: true, osName: 'Android', osVersion: '15', modelName: 'Headless' },
    ExpoCrypto: { getRandomValues: (bytes) => void getRandomValues(bytes) },
    ExpoCryptoAES: { EncryptionKey: SharedObject, SealedData: SharedObject },
    ExpoLinking: { getLinkingURL: () => state.link ?? null },
    ExpoLocalization: {
      getLocales: () => [state.locale],
      getCalendars: () => [{ timeZone: TIME_ZONE, uses24hourClock: true }],
    },
    ExpoLocation: {
      getForegroundPermissionsAsync: () => permission('location'),
      requestForegroundPermissionsAsync: () => request('location'),
      getBackgroundPermissionsAsync: () => permission('background'),
      requestBackgroundPermissionsAsync: () => request('background'),
      hasServicesEnabledAsync: () => true,
      getLastKnownPositionAsync: () => null,
      getCurrentPositionAsync: position,
    },
    ExpoNotificationPermissionsModule: {
      getPermissionsAsync: () => permission('notifications'),
      requestPermissionsAsync: () => request('notifications'),
    },
    ExpoTaskManager: {
      __expo_module_name__: 'ExpoTaskManager',
      EVENT_NAME: 'TaskManager.executeTask',
      notifyTaskFinishedAsync() {
        state.headlessTasks--;
      },
    },
    ExpoImage: { Image: SharedObject },
    ExpoVideo: {
      VideoThumbnail: SharedObject,
      VideoPlayer: class extends SharedObject {
        play() {}
        pause() {}
        replace() {}
      },
    },
    ExpoFetchModule: createFetchModule(SharedObject, state),
  });
  return { turbo, expo };
}
