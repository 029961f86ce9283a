import { simulateNativeCall, getPhoneSetup } from '@packages/platform/browser-phone';
import { type Choices, PLACES } from './choices';

type Variables = { woeid?: number; latitude?: number };

/** Resolves in microtasks only. A real Response would need real timers. */
const respondWith = (body: object) => ({
  ok: true,
  status: 200,
  headers: new Headers({ 'content-type': 'application/json' }),
  json: async () => body,
  text: async () => JSON.stringify(body),
});

function locate({ woeid, latitude }: Variables) {
  const place = PLACES.find((other) => other.woeid === woeid || other.latitude === latitude)!;
  const location = {
    __typename: 'ZarvoWeatherLocation',
    woeid: place.woeid,
    geohash: place.geohash,
    timezoneId: null,
  };
  return { data: { zarvoWeatherData: { __typename: 'ZarvoWeatherData', location } } };
}

function createStore() {
  const texts = new Map<string, string>();
  return {
    getItem(key: string) {
      if (key.startsWith('@') && getPhoneSetup().faults?.['store.read']) throw new Error('disk error');
      return texts.get(key) ?? null;
    },
    setItem: (key: string, text: string) => void texts.set(key, text),
    removeItem: (key: string) => void texts.delete(key),
  };
}

/**
 * Stubs the browser APIs to report the state of `device`. `phoneSetup.faults` injects faults into them, as into
 * the other simulated services.
 */
export function stubDevice(device: Pick<Choices, 'language' | 'position' | 'permission' | 'flags'>) {
  globalThis.phoneSetup = { location: { isBackgroundGranted: true } };
  globalThis.phone!.log.length = 0;
  vi.stubGlobal('localStorage', createStore());
  vi.stubGlobal('Notification', {});
  vi.stubGlobal('fetch', (_url: unknown, request?: { body: string }) =>
    request
      ? simulateNativeCall('weather', 'query', undefined, () =>
          respondWith(locate(JSON.parse(request.body).variables)),
        )
      : Promise.resolve(respondWith({ ...device.flags })),
  );

  const query = ({ name }: PermissionDescriptor) =>
    simulateNativeCall('permissions', name, undefined, () => ({
      state: name === 'geolocation' ? 'granted' : device.permission,
    }));
  const getCurrentPosition = (succeed: (position: object) => void, fail: (error: unknown) => void) =>
    simulateNativeCall('geolocation', 'read', undefined, () => ({
      coords: { ...device.position, accuracy: 800 },
    })).then(succeed, fail);
  Object.defineProperties(navigator, {
    languages: { configurable: true, get: () => [device.language] },
    permissions: { configurable: true, value: { query } },
    geolocation: { configurable: true, value: { getCurrentPosition } },
  });
}
