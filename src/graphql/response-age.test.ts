// @vitest-environment happy-dom
import { GetAlertsDocument, GetDailyForecastDocument, GetMinuteForecastDocument } from './documents';
import { getResponseAge } from './response-age';
import { createTestClient, respondFrom } from './testing';

const HOUR = 3600;
const MINUTE = 60;
const at = (day: number, hour = 0) => ({ forecastTime: (day * 24 + hour) * HOUR });
const [first, second, third] = [at(0), at(1), at(2)];
const variables = { woeid: 7, unit: 'METRIC', lang: 'en-GB' } as const;
const broken = () => Promise.reject(new Error('broken'));

const setHour = (hour: number) => void vi.setSystemTime(hour * HOUR * 1000);

beforeEach(() => void vi.useFakeTimers({ toFake: ['Date', 'setInterval', 'clearInterval'] }));
afterEach(() => void vi.useRealTimers());

function setUp(query: any) {
  const { client, respondWith } = createTestClient();
  return {
    receive: async (data: object, { afterHours = 0 } = {}) => {
      respondWith((request) => {
        setHour(Date.now() / 1000 / HOUR + afterHours);
        return respondFrom({ zarvoWeatherData: data })(request);
      });
      await client.query({ query, variables, fetchPolicy: 'network-only', errorPolicy: 'all' });
    },
    /** Returns what a card shows. */
    watch: () => {
      const watched = client.watchQuery<any>({ query, variables, fetchPolicy: 'cache-only' });
      watched.subscribe(() => {});
      return () => watched.getCurrentResult().data?.zarvoWeatherData;
    },
    read: () => client.readQuery<any>({ query, variables })?.zarvoWeatherData,
    getAgeMinutes: () => getResponseAge(client, { query, variables }) / 1000 / MINUTE,
  };
}

it('counts from the request of the oldest part', async () => {
  const { receive, getAgeMinutes } = setUp(GetMinuteForecastDocument);
  const minute = { descriptionText: 'Dry', conditionIconName: 'Sun' };
  setHour(1);
  expect(getAgeMinutes()).toBe(Infinity);
  await receive({ forecasts: { minute } }, { afterHours: 0.25 });
  expect(getAgeMinutes()).toBe(15);
  await receive({ forecasts: { minute: { ...minute, descriptionText: broken } } });
  expect(getAgeMinutes()).toBe(15);
  await receive({ forecasts: { minute } });
  expect(getAgeMinutes()).toBe(0);
});

it.each([
  ['corrected by seconds', 30, 0, true],
  ['set back', 90, Infinity, false],
])('with the clock %s', async (_, seconds, age, hasMinutes) => {
  const { receive, read, getAgeMinutes } = setUp(GetMinuteForecastDocument);
  setHour(10);
  await receive({ forecasts: { minute: {} } });
  setHour(10 - seconds / HOUR);
  expect([getAgeMinutes(), read().forecasts.minute !== null]).toEqual([age, hasMinutes]);
});

it.each<[string, unknown[], number, unknown[]]>([
  ['before midnight', [first, second], 23.9, [first, second]],
  ['after midnight', [first, second], 24, [second]],
  ['a day that is missing still counts', [first, null, third], 25, [null, third]],
  ['the end of a day of 25 hours', [first, at(1, 1)], 24.5, [first, at(1, 1)]],
  ['the end of a day of 23 hours', [first, at(1, -1)], 23, [at(1, -1)]],
  ['after the last day', [first, second], 48, []],
  ['without any time', [null, { forecastTime: null }], 49, [null, { forecastTime: null }]],
])('days: %s', async (_, days, hour, left) => {
  const { receive, read, getAgeMinutes } = setUp(GetDailyForecastDocument);
  setHour(12);
  await receive({ forecasts: { daily: { days }, hourly: { days }, today: {} } });
  setHour(hour);
  expect(read().forecasts.daily.days).toMatchObject(left);
  expect(read().forecasts.hourly.days).toMatchObject(left);
  expect(getAgeMinutes() === Infinity).toBe(left.length < days.length);
});

it.each([
  ['ends with its day', at(0, 12), 24, false],
  ['is left to the service when its clock disagrees', at(0, 12), 23.9, true],
])('today %s', async (_, hour, now, isLeft) => {
  const { receive, read } = setUp(GetDailyForecastDocument);
  setHour(12);
  await receive({ forecasts: { daily: { days: [first, second] }, hourly: {}, today: { hours: [hour] } } });
  setHour(now);
  expect(read().forecasts.today !== null).toBe(isLeft);
});

it.each([
  ['the hours', [{ daily: { days: [null, null] }, hourly: { days: [first, second] } }]],
  ['an earlier response', [{ daily: { days: [first, second] } }, { daily: { days: [null, null] } }]],
])('today ends by the dates of %s when the daily list holds only nulls', async (_, responses) => {
  const { receive, read } = setUp(GetDailyForecastDocument);
  setHour(12);
  for (const lists of responses)
    await receive({ forecasts: { hourly: {}, ...lists, today: { hours: [at(0, 12)] } } });
  setHour(23.9);
  expect(read().forecasts.today).not.toBeNull();
  setHour(24);
  expect(read().forecasts.today).toBeNull();
});

it('believes a response about the day, whatever the clock says', async () => {
  const { receive, read, getAgeMinutes } = setUp(GetDailyForecastDocument);
  setHour(40);
  const forecasts = { daily: { days: [first, second] }, hourly: {}, today: { hours: [at(0, 12)] } };
  await receive({ forecasts });
  expect([read().forecasts, getAgeMinutes()]).toMatchObject([forecasts, 0]);
});

it('alerts end together, with the last of them', async () => {
  const outcomes: unknown[] = [];
  for (const ends of [[13, 15], [13, 0], [13, 14], []]) {
    const { receive, read } = setUp(GetAlertsDocument);
    setHour(12);
    await receive({ alerts: { active: ends.map((hour) => ({ endTime: hour * HOUR })) } });
    setHour(14);
    outcomes.push(read().alerts?.active.length ?? 'ended');
  }
  expect(outcomes).toEqual([2, 2, 'ended', 0]);
});

describe.each([
  ['ahead', 0],
  ['ahead and then corrected', 0.5],
])('with the clock %s', (_, correction) => {
  it.each<[string, unknown, object]>([
    ['alerts', GetAlertsDocument, { alerts: { active: [{ endTime: 13 * HOUR }] } }],
    ['the minute forecast', GetMinuteForecastDocument, { forecasts: { minute: { descriptionText: 'Dry' } } }],
    [
      'today',
      GetDailyForecastDocument,
      { forecasts: { daily: { days: [at(0, -11), at(0, 13)] }, hourly: {}, today: { hours: [at(0, 12)] } } },
    ],
  ])('a response brings back %s that had ended', async (_part, query, data) => {
    const { receive, watch } = setUp(query);
    setHour(12);
    await receive(data);
    const getShown = watch();
    expect(getShown()).toMatchObject(data);
    setHour(13);
    vi.advanceTimersByTime(MINUTE * 1000);
    await expect.poll(getShown).not.toMatchObject(data);

    setHour(13.1 - correction);
    await receive(data);
    await expect.poll(getShown).toMatchObject(data);
  });
});
