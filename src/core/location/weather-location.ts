import { use } from 'react';
import { createStore, type Store, useStore } from '@/core/store';
import { measureDistance } from './coordinates';
import { type DeviceLocation, LocationContext } from './device-location';

type Fix = DeviceLocation['location'];

export type WeatherLocation = {
  /** The position whose weather is shown for the current location. */
  location: Fix;
  /** The position to request weather for. It differs from `location` until the weather there has arrived. */
  nextLocation: Fix;
  /** Shows the weather at a position, unless the device has moved on meanwhile. */
  showLocation: (location: Fix) => void;
};

/** In metres. The weather is the same within it, and so are nearly all fixes of a phone that has not moved. */
const MIN_MOVE = 250;

function isNear(known: Fix, fix: Fix): boolean {
  if (!known || !fix) return false;
  return measureDistance(known.coords, fix.coords) <= Math.max(MIN_MOVE, fix.coords.accuracy ?? 0);
}

/** Outlives the React root, as the cached weather does. */
let lastRequested: Fix = null;

function createWeatherLocation(device: Store<DeviceLocation>) {
  /** A position that is known already, if the fix does not differ from it by a real move. */
  function settle(fix: Fix, shown: Fix): Fix {
    const settled = [lastRequested, shown].find((known) => isNear(known, fix)) ?? fix;
    lastRequested = settled ?? lastRequested;
    return settled;
  }

  const first = settle(device.get().location, null);
  const store: Store<WeatherLocation> = createStore<WeatherLocation>({
    location: first,
    nextLocation: first,
    showLocation(next) {
      const { location, nextLocation } = store.get();
      if (next === nextLocation && next !== location) store.set({ location: next });
    },
  });
  device.subscribe(() => {
    const { location, nextLocation } = store.get();
    const next = settle(device.get().location, location);
    if (next !== nextLocation) store.set({ location: next && (location ?? next), nextLocation: next });
  });
  return store;
}

const byDevice = new WeakMap<Store<DeviceLocation>, Store<WeatherLocation>>();

/** One for each device store, so that all screens agree on the place. */
export function getWeatherLocation(device: Store<DeviceLocation>): Store<WeatherLocation> {
  const known = byDevice.get(device) ?? createWeatherLocation(device);
  byDevice.set(device, known);
  return known;
}

/**
 * The device's position as weather queries use it. Every fix differs by some metres, and as query variables each would
 * be a place without cached weather.
 */
export function useWeatherLocation(): WeatherLocation {
  const device = use(LocationContext);
  if (!device) throw new Error('useWeatherLocation must be used within a LocationProvider');
  return useStore(getWeatherLocation(device));
}
