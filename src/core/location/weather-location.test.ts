import { createStore } from '@/core/store';
import type { DeviceLocation } from './device-location';
import { getWeatherLocation } from './weather-location';

const home = { latitude: 51.5073, longitude: -0.1278, accuracy: 20 };
const metresNorth = (metres: number, accuracy = 20) => ({
  ...home,
  latitude: home.latitude + metres / 111_320,
  accuracy,
});

/** `moveTo` returns the latitudes that are shown and requested after a fix. */
function start() {
  const device = createStore({ location: null } as DeviceLocation);
  const weather = getWeatherLocation(device);
  return {
    moveTo: (coords: object | null) => {
      device.set({ location: coords && ({ coords } as DeviceLocation['location']) });
      const { location, nextLocation } = weather.get();
      return [location?.coords.latitude, nextLocation?.coords.latitude];
    },
    weather,
  };
}

it('keeps its position while fixes only differ by their error', () => {
  const { moveTo } = start();
  expect(moveTo(home)).toEqual([home.latitude, home.latitude]);
  for (const fix of [metresNorth(120), metresNorth(-120), metresNorth(900, 1500)])
    expect(moveTo(fix)).toEqual([home.latitude, home.latitude]);
});

it('measures from the position last requested, so that small steps add up', () => {
  const { moveTo } = start();
  moveTo(home);
  moveTo(metresNorth(200));
  const street = metresNorth(400);
  expect(moveTo(street)).toEqual([home.latitude, street.latitude]);
  expect(moveTo(metresNorth(200))).toEqual([home.latitude, street.latitude]);
});

it('shows the last position until the next one is ready, and returns to it without a request', () => {
  const { moveTo, weather } = start();
  const [station, city] = [metresNorth(5000), metresNorth(50_000)];
  moveTo(home);
  moveTo(station);
  const { nextLocation } = weather.get();
  expect(moveTo(city)).toEqual([home.latitude, city.latitude]);
  weather.get().showLocation(nextLocation);
  expect(weather.get().location?.coords).toBe(home);
  expect(moveTo(metresNorth(50))).toEqual([home.latitude, home.latitude]);

  moveTo(city);
  weather.get().showLocation(weather.get().nextLocation);
  expect(weather.get().location?.coords).toBe(city);
  expect(moveTo(null)).toEqual([undefined, undefined]);
  expect(moveTo(home)).toEqual([home.latitude, home.latitude]);
});

it('keeps its position when React starts again in the same process', () => {
  start().moveTo(home);
  expect(start().moveTo(metresNorth(30))).toEqual([home.latitude, home.latitude]);
});
