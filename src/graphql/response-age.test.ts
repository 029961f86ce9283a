import { GetMinuteForecastDocument } from './documents';
import { getResponseAge } from './response-age';
import { createTestClient, respondFrom } from './testing';

const HOUR = 3600;
const MINUTE = 60;
const variables = { woeid: 7, unit: 'METRIC', lang: 'en-GB' } as const;
const broken = () => Promise.reject(new Error('broken'));

const setHour = (hour: number) => void vi.setSystemTime(hour * HOUR * 1000);

beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'] }));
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
  ['corrected by seconds', 30, 0],
  ['set back', 90, Infinity],
])('with the clock %s', async (_, seconds, age) => {
  const { receive, getAgeMinutes } = setUp(GetMinuteForecastDocument);
  setHour(10);
  await receive({ forecasts: { minute: {} } });
  setHour(10 - seconds / HOUR);
  expect(getAgeMinutes()).toBe(age);
});
