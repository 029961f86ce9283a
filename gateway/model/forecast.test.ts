import { places } from '../places/places.ts';
import { conditionOf } from './condition.ts';
import { forecastOf } from './forecast.ts';
import { precipitationAt } from './precipitation-field.ts';

const now = Date.parse('2026-03-24T12:02:00Z') / 1000;
const everyTenth = places.filter((_, index) => index % 10 === 0);

const isWet = ({ weather }: { weather: { precipitation: number } }) => weather.precipitation > 0;

it('agrees on rain across field, minutes, hours, icons and chances', () => {
  let wetPlaces = 0;
  for (const place of everyTenth) {
    const forecast = forecastOf(place, now);
    const minutes = forecast.nextMinutes();
    const hours = forecast.nextHours(24);

    for (const { time, weather } of minutes) {
      const field = precipitationAt(place.latitude, place.longitude, time);
      expect(weather.precipitation).toBe(field < 0.02 ? 0 : field);
      const hour = hours.findLast((each) => each.time <= time)!;
      expect(hour.weather.precipitation).toBeGreaterThanOrEqual(weather.precipitation);
    }
    for (const hour of hours) {
      const { sky } = conditionOf(hour.weather);
      expect(['rain', 'snow', 'storm'].includes(sky)).toBe(isWet(hour));
      expect(hour.weather.precipitationChance > 0.5).toBe(isWet(hour));
      expect(hour.weather.cloudCover).toBeGreaterThanOrEqual(isWet(hour) ? 0.6 : 0);
      expect(hour.weather.precipitationType === 'snow' && hour.weather.temperature > 1).toBe(false);
    }
    wetPlaces += Number(hours.some(isWet));
  }
  expect(wetPlaces).toBeGreaterThan(everyTenth.length * 0.15);
  expect(wetPlaces).toBeLessThan(everyTenth.length * 0.75);
});

it('counts the days from today, also when midnight has passed since they were computed', () => {
  const london = places.find(({ name }) => name === 'London')!;
  const indexesAt = (moment: string) =>
    forecastOf(london, Date.parse(moment) / 1000)
      .days(0, 2)
      .map(({ index }) => index);
  expect(indexesAt('2026-02-10T23:59Z')).toEqual([0, 1, 2]);
  expect(indexesAt('2026-02-11T00:01Z')).toEqual([0, 1, 2]);
});

it.each([
  ['Singapore', 20, 36, 20, 36],
  ['London', -7, 13, 11, 31],
  ['Cairo', 0, 26, 18, 43],
  ['Yakutsk', -50, -20, 4, 30],
  ['Sydney', 13, 33, 3, 24],
])('gives %s plausible January and July temperatures', (name, januaryLow, januaryHigh, julyLow, julyHigh) => {
  const place = places.find((each) => each.name === name)!;
  const rangeOf = (moment: string) => {
    const days = forecastOf(place, Date.parse(moment) / 1000).days(0, 9);
    return [Math.min(...days.map(({ low }) => low)), Math.max(...days.map(({ high }) => high))] as const;
  };
  const january = rangeOf('2026-01-15T12:00Z');
  const july = rangeOf('2026-07-15T12:00Z');
  expect([january[0] > januaryLow, january[1] < januaryHigh]).toEqual([true, true]);
  expect([july[0] > julyLow, july[1] < julyHigh]).toEqual([true, true]);
});

it('keeps precipitation continuous in space and time, also across the 180th meridian', () => {
  for (const [latitude, longitude] of [
    [51, 0],
    [-17, 180],
    [28, 100],
    [89, 30],
  ] as const) {
    for (let hour = 0; hour < 240; hour++) {
      const time = now + hour * 3600;
      const here = precipitationAt(latitude, longitude, time);
      expect(Math.abs(precipitationAt(latitude, longitude + 0.01, time) - here)).toBeLessThan(0.06);
      expect(Math.abs(precipitationAt(latitude, longitude, time + 60) - here)).toBeLessThan(0.06);
      expect(precipitationAt(latitude, longitude - 360, time)).toBeCloseTo(here, 6);
    }
  }
});

it.each([
  ['Seattle', 47.6, -122.3],
  ['Gothenburg', 57.7, 12],
  ['Quito', -0.2, -78.5],
])('rains mostly lightly and with gaps in the deep low over %s', (_, latitude, longitude) => {
  const time = Date.parse('2026-04-14T15:10:00Z') / 1000;
  const samples = Array.from({ length: 900 }, (_, i) =>
    precipitationAt(latitude - 2 + (i % 30) / 7, longitude - 3 + Math.floor(i / 30) / 5, time),
  );
  const shareOf = (low: number, high: number) =>
    samples.filter((value) => value >= low && value < high).length / samples.length;
  expect(shareOf(0, 0.02)).toBeGreaterThan(0.1);
  expect(shareOf(0.02, 0.21)).toBeGreaterThan(2 * shareOf(0.47, 2));
  expect(shareOf(0.72, 2)).toBeLessThan(0.03);
});
