// @vitest-environment happy-dom
import type { InMemoryCache } from '@apollo/client';
import {
  GetAirQualityDetailsDocument,
  GetAirQualityDocument,
  GetAlertsDocument,
  GetAssortedConditionsDocument,
  GetConditionDetailsDocument,
  GetCurrentConditionsDocument,
  GetDailyForecastDocument,
  GetDailySummariesDocument,
  GetDailySummaryDocument,
  GetLocationConditionDocument,
  GetLocationPhotoDocument,
  GetMinuteForecastDocument,
  GetPollenAndAirQualitySummariesDocument,
  GetPollenDocument,
  GetPollenSummaryDocument,
  GetUsEpaAirQualityDocument,
} from './documents';
import { respondFrom, createTestClient } from './testing';

const variables = { woeid: 7, unit: 'METRIC', lang: 'en-GB' } as const;
const place = { woeid: 7, lang: 'en-GB' };

const weather = (data: object) => respondFrom({ zarvoWeatherData: data });
const DAY_SECONDS = 86_400;
const day = (date: number | null, dayText?: string) => ({
  forecastTime: date && date * DAY_SECONDS,
  dayText,
});
const broken = () => Promise.reject(new Error('broken'));
const daily = (...days: unknown[]) => weather({ forecasts: { daily: { days }, hourly: {} } });

/** The types whose names are certain. The service may name all others differently than the local gateway. */
const CERTAIN_TYPES = [
  'Forecasts',
  'ZarvoWeatherAirQuality',
  'ZarvoWeatherAirQualityCategory',
  'ZarvoWeatherAirQualityConditions',
  'ZarvoWeatherAirQualityForecasts',
  'ZarvoWeatherAirQualityIndex',
  'ZarvoWeatherAirQualityReading',
  'ZarvoWeatherConditions',
  'ZarvoWeatherData',
  'ZarvoWeatherLocation',
  'ZarvoWeatherMeasurement',
  'ZarvoWeatherPollenForecasts',
  'ZarvoWeatherVisibility',
  'ZarvoWeatherWind',
  // Named by fragments.
  'ZarvoWeatherAirQualityPollutant',
  'ZarvoWeatherSummary',
];

async function renameOtherTypes(response: Response) {
  const rename = (key: string, value: unknown) =>
    key === '__typename' && !CERTAIN_TYPES.includes(value as string) ? `Other${value as string}` : value;
  return Response.json(JSON.parse(await response.text(), rename));
}

// None of the days in these responses has ended.
beforeEach(() => void vi.useFakeTimers({ toFake: ['Date'], now: 0 }));
afterEach(() => void vi.useRealTimers());

/** Each `fetch` supplies the response to its own request. */
function setUpCache() {
  const { client, requests, respondWith } = createTestClient();
  return {
    client,
    requests,
    fetch: (query: any, respond: ReturnType<typeof respondFrom>, vars: object = variables) => {
      respondWith(async (request) => renameOtherTypes(await respond(request)));
      return client.query({ query, variables: vars, fetchPolicy: 'network-only', errorPolicy: 'all' });
    },
    readDays: () =>
      client
        .readQuery({ query: GetDailyForecastDocument, variables })
        ?.zarvoWeatherData?.forecasts?.daily?.days?.map(
          (it) => it && [it.forecastTime && it.forecastTime / DAY_SECONDS, it.dayText],
        ),
  };
}

describe('forecast days', () => {
  it('merge the fields of several documents', async () => {
    const { client, requests, fetch, readDays } = setUpCache();
    await fetch(GetDailyForecastDocument, daily(day(1, 'Mon'), day(2, 'Tue')));
    const summary = ({ kind }: { kind: string }) => ({ headlineText: `About ${kind}` });
    await fetch(GetDailySummariesDocument, daily({ ...day(1), summary }, { ...day(2), summary }));
    expect(readDays()).toEqual([
      [1, 'Mon'],
      [2, 'Tue'],
    ]);

    const { data } = await client.query({
      query: GetDailySummaryDocument,
      variables: { ...variables, kind: 'UV_INDEX' },
    });
    expect(data?.zarvoWeatherData?.forecasts?.daily?.days?.[1]?.summary?.headlineText).toBe('About UV_INDEX');
    expect(requests).toHaveLength(2);
  });

  it.each([
    [
      'past midnight',
      [day(1, 'Mon'), day(2, 'Tue')],
      [day(2, 'tue'), day(3, 'Wed')],
      [
        [2, 'tue'],
        [3, 'Wed'],
      ],
    ],
    ['two days later', [day(1, 'Mon'), day(2, 'Tue')], [day(3, 'Wed')], [[3, 'Wed']]],
    [
      'past midnight, with a missing day',
      [day(1, 'Mon'), null, day(3, 'Wed')],
      [day(2, 'Tue'), day(3, 'wed')],
      [
        [2, 'Tue'],
        [3, 'wed'],
      ],
    ],
    [
      'a list that begins earlier',
      [day(2, 'Tue')],
      [day(1, 'Mon'), day(2, 'tue'), day(3, 'Wed')],
      [
        [1, 'Mon'],
        [2, 'tue'],
        [3, 'Wed'],
      ],
    ],
    [
      'a shorter list',
      [day(1, 'Mon'), day(2, 'Tue')],
      [day(1, 'mon')],
      [
        [1, 'mon'],
        [2, 'Tue'],
      ],
    ],
    [
      'a day that was missing',
      [day(1, 'Mon'), null, day(3, 'Wed')],
      [day(1, 'Mon'), day(2, 'Tue'), day(3, 'Wed')],
      [
        [1, 'Mon'],
        [2, 'Tue'],
        [3, 'Wed'],
      ],
    ],
    [
      'a day missing from the start',
      [],
      [day(1, 'Mon'), null, day(3, 'Wed')],
      [[1, 'Mon'], null, [3, 'Wed']],
    ],
    [
      'a null today',
      [day(1, 'Mon'), day(2, 'Tue')],
      [null, day(2, 'tue')],
      [
        [1, 'Mon'],
        [2, 'tue'],
      ],
    ],
    [
      'a null today past midnight',
      [day(1, 'Mon'), day(2, 'Tue')],
      [null, day(3, 'Wed')],
      [
        [2, 'Tue'],
        [3, 'Wed'],
      ],
    ],
    ['a null today that was never stored', [day(1, 'Mon')], [null, day(3, 'Wed')], [null, [3, 'Wed']]],
    ['a gap that was yesterday', [null, day(2, 'Tue')], [day(2, 'tue')], [[2, 'tue']]],
    [
      'days without a key',
      [day(null, 'Mon'), day(null, 'Tue')],
      [day(null, 'mon')],
      [
        [null, 'mon'],
        [null, 'Tue'],
      ],
    ],
  ])('merge with %s', async (_name, stored, incoming, expected) => {
    const { fetch, readDays } = setUpCache();
    await fetch(GetDailyForecastDocument, daily(...stored));
    await fetch(GetDailyForecastDocument, daily(...incoming));
    expect(readDays()).toEqual(expected);
  });

  it.each([
    ['one', [1, null, 3], [1, 2, 3]],
    ['today', [null, 2, 3], [1, 2, 3]],
    ['today past midnight', [null, 3], [2, 3]],
    ['every one', [null, null, null], [1, 2, 3]],
  ])('keep their hours when %s fails', async (_name, incoming, expected) => {
    const { client, fetch } = setUpCache();
    const hourly = (dates: (number | null)[]) => {
      const days = dates.map((date) =>
        date ? { ...day(date), hours: [{ timeText: `${date}:00` }] } : new Error('failed'),
      );
      return weather({ forecasts: { hourly: { days } } });
    };
    for (const query of [GetDailyForecastDocument, GetConditionDetailsDocument] as any[]) {
      await fetch(query, hourly([1, 2, 3]));
      await fetch(query, hourly(incoming));
      const data = client.readQuery<any>({ query, variables });
      const times = data.zarvoWeatherData.forecasts.hourly.days.map((it: any) => it?.hours[0].timeText);
      expect(times).toEqual(expected.map((date) => `${date}:00`));
    }
  });

  it.each([
    ['fills a null day', [day(1, 'Mon'), null, day(3, 'Wed')], [1, 2, 3], [[1, 'Mon'], null, [3, 'Wed']]],
    ['is first to bring a new day', [day(1, 'Mon'), day(2, 'Tue')], [2, 3], [[2, 'Tue'], null]],
    ['brings only days without a forecast', [day(1, 'Mon')], [2, 3], undefined],
  ])('read as null where only a summary has them, when it %s', async (_name, stored, dates, expected) => {
    const { fetch, readDays } = setUpCache();
    await fetch(GetDailyForecastDocument, daily(...stored));
    await fetch(GetDailySummariesDocument, daily(...dates.map((date) => day(date))));
    expect(readDays()).toEqual(expected);
  });

  it('of pollen and air quality stay readable when summaries arrive past midnight', async () => {
    const { client, fetch } = setUpCache();
    const respond = (...dates: number[]) => {
      const days = dates.map((date) => ({ ...day(date), dayStartTime: date * DAY_SECONDS }));
      return weather({
        pollen: { forecasts: { daily: { days } } },
        airQuality: { forecasts: { hourly: { days } } },
      });
    };
    await fetch(GetPollenDocument, respond(1, 2), place);
    await fetch(GetAirQualityDetailsDocument, respond(1, 2), place);
    await fetch(GetPollenAndAirQualitySummariesDocument, respond(2, 3), place);

    const pollen = client.readQuery({ query: GetPollenDocument, variables: place })?.zarvoWeatherData?.pollen;
    expect(pollen?.forecasts?.daily?.days).toMatchObject([{ forecastTime: 2 * DAY_SECONDS }, null]);
    const details = client.readQuery({ query: GetAirQualityDetailsDocument, variables: place });
    expect(details?.zarvoWeatherData?.airQuality?.forecasts?.hourly?.days).toMatchObject([
      { dayStartTime: 2 * DAY_SECONDS },
      null,
    ]);
  });

  it('of pollen have their summary from the prefetch', async () => {
    const { client, fetch } = setUpCache();
    const days = [{ forecastTime: 1, summary: { headlineText: 'Low' } }];
    const prefetched = weather({ pollen: { forecasts: { daily: { days } } } });
    await fetch(GetPollenAndAirQualitySummariesDocument, prefetched, place);
    const data = client.readQuery({ query: GetPollenSummaryDocument, variables: place });
    expect(data?.zarvoWeatherData?.pollen?.forecasts?.daily?.days).toMatchObject(days);
  });

  it('of pollen hold levels and summary, whichever came first', async () => {
    const { client, fetch } = setUpCache();
    const pollen = (fields: object) =>
      weather({ pollen: { forecasts: { daily: { days: [{ forecastTime: 1, ...fields }] } } } });
    await fetch(GetPollenSummaryDocument, pollen({ summary: { headlineText: 'Low' } }), place);
    await fetch(GetPollenDocument, pollen({ types: [{ kind: 'TREE' }] }), place);
    for (const query of [GetPollenDocument, GetPollenSummaryDocument])
      expect(client.readQuery<unknown>({ query, variables: place })).not.toBeNull();
  });
});

describe('a place', () => {
  it('is one object for each language and unit system, whatever the region', async () => {
    const { client, fetch } = setUpCache();
    await fetch(GetCurrentConditionsDocument, weather({ location: { name: 'Paris' } }), {
      ...variables,
      region: 'FR',
    });
    await fetch(GetLocationConditionDocument, weather({ location: { woeid: 7, name: 'Paris' } }));
    const read = (vars: object) => client.readQuery({ query: GetCurrentConditionsDocument, variables: vars });

    expect(read(variables)?.zarvoWeatherData?.location?.name).toBe('Paris');
    expect(read({ ...variables, lang: 'de-DE' })).toBeNull();
    expect(read({ ...variables, unit: 'IMPERIAL' })).toBeNull();
  });

  it('keeps the texts of each language apart, though alerts have an identifier', async () => {
    const { client, fetch } = setUpCache();
    const alert = (titleText: string) => weather({ alerts: { active: [{ id: 'a', titleText }] } });
    const german = { ...place, lang: 'de-DE' };
    await fetch(GetAlertsDocument, alert('Storm'), place);
    await fetch(GetAlertsDocument, alert('Sturm'), german);
    const readTitle = (vars: object) =>
      client.readQuery({ query: GetAlertsDocument, variables: vars })?.zarvoWeatherData?.alerts?.active?.[0]
        ?.titleText;
    expect([readTitle(place), readTitle(german)]).toEqual(['Storm', 'Sturm']);

    await fetch(GetAlertsDocument, weather({ alerts: { active: [] } }), place);
    expect(readTitle(place)).toBeUndefined();
  });

  it('keeps cached parts when their resolvers fail in a refresh', async () => {
    const { client, fetch } = setUpCache();
    const current = { location: { name: 'Paris' }, conditions: { temperature: { value: 21 } } };
    await fetch(GetCurrentConditionsDocument, weather(current));
    await fetch(GetAssortedConditionsDocument, weather({ conditions: {} }));

    await fetch(GetAssortedConditionsDocument, weather({ conditions: broken }));
    await fetch(GetCurrentConditionsDocument, weather({ ...current, location: broken }));
    const data = client.readQuery({ query: GetCurrentConditionsDocument, variables });
    expect(data?.zarvoWeatherData).toMatchObject(current);
  });

  it('keeps the names of region and country when a document selects their codes only', async () => {
    const { client, fetch } = setUpCache();
    const location = { region: { name: 'Bavaria', code: 'BY' }, country: { name: 'Germany', code: 'DE' } };
    await fetch(GetLocationConditionDocument, weather({ location }));
    await fetch(GetCurrentConditionsDocument, weather({ location }));
    const data = client.readQuery({ query: GetLocationConditionDocument, variables });
    expect(data?.zarvoWeatherData?.location).toMatchObject(location);
  });

  it('keeps the part of a forecast that fails alone', async () => {
    const { client, fetch } = setUpCache();
    const read = () =>
      client.readQuery({ query: GetMinuteForecastDocument, variables })?.zarvoWeatherData?.forecasts?.minute
        ?.descriptionText;
    await fetch(GetMinuteForecastDocument, weather({ forecasts: { minute: { descriptionText: 'Dry' } } }));
    await fetch(GetMinuteForecastDocument, weather({ forecasts: { minute: broken } }));
    expect(read()).toBe('Dry');
    await fetch(GetMinuteForecastDocument, weather({ forecasts: { minute: null } }));
    expect(read()).toBeUndefined();
  });

  it.each([
    ['location', GetCurrentConditionsDocument, { failed: 'kept', empty: 'kept' }],
    ['conditions', GetCurrentConditionsDocument, { failed: 'kept', empty: 'kept' }],
    ['airQuality', GetAirQualityDocument, { failed: 'kept', empty: 'evicted' }],
    ['forecasts', GetDailyForecastDocument, { failed: 'kept', empty: 'kept' }],
    ['pollen', GetPollenDocument, { failed: 'kept', empty: 'kept' }],
    ['alerts', GetAlertsDocument, { failed: 'kept', empty: 'evicted' }],
  ])('tells a failed %s from an empty one', async (part, query: any, expected) => {
    const { client, fetch } = setUpCache();
    async function outcomeOf(value: unknown) {
      await fetch(query, weather({ [part]: {} }));
      await fetch(query, weather({ [part]: value }));
      return client.readQuery<any>({ query, variables }).zarvoWeatherData[part] ? 'kept' : 'evicted';
    }
    expect({ failed: await outcomeOf(broken), empty: await outcomeOf(null) }).toEqual(expected);
  });

  it('has one photo, the latest', async () => {
    const { client, fetch } = setUpCache();
    const photo = { input: { woeid: 7 }, transformInputs: [] };
    await fetch(GetLocationPhotoDocument, weather({ photo: { id: 'first' } }), photo);
    await fetch(GetLocationPhotoDocument, weather({ photo: { id: 'second' } }), {
      ...photo,
      lastSeenPhotoId: 'first',
    });
    const data = client.readQuery({ query: GetLocationPhotoDocument, variables: photo });
    expect(data?.zarvoWeatherData?.photo?.id).toBe('second');
  });

  it('keeps the fields of other documents when one is refetched, fails or comes back empty', async () => {
    const { client, fetch, readDays } = setUpCache();
    await fetch(GetDailyForecastDocument, daily(day(1, 'Mon')));
    const minutes = weather({ forecasts: { minute: { descriptionText: 'Dry' } } });
    await fetch(GetMinuteForecastDocument, minutes);

    await client.watchQuery({ query: GetMinuteForecastDocument, variables }).refetch();
    expect(readDays()).toEqual([[1, 'Mon']]);

    await fetch(GetMinuteForecastDocument, weather({ forecasts: null }));
    expect(readDays()).toEqual([[1, 'Mon']]);

    const failing = respondFrom({ zarvoWeatherData: () => Promise.reject(new Error('broken')) });
    const { data, error } = await fetch(GetMinuteForecastDocument, failing);
    expect(readDays()).toEqual([[1, 'Mon']]);
    expect([data, error?.message]).toEqual([null, 'broken']);
  });
});

it('air-quality categories merge by kind, in the incoming order', async () => {
  const { client, fetch } = setUpCache();
  const airQuality = (...categories: object[]) =>
    weather({ airQuality: { index: { nameText: 'AQI', categories } } });
  await fetch(
    GetAirQualityDetailsDocument,
    airQuality({ kind: 'A', rank: 1 }, { kind: 'B', rank: 2 }, { kind: 'C' }),
    place,
  );
  await fetch(GetUsEpaAirQualityDocument, airQuality({ kind: 'B', rangeMinimum: 50 }, { kind: 'A' }), place);

  const details = client.readQuery({ query: GetAirQualityDetailsDocument, variables: place });
  expect(details?.zarvoWeatherData?.airQuality?.index).toMatchObject({
    nameText: 'AQI',
    categories: [
      { kind: 'B', rank: 2, rangeMinimum: 50 },
      { kind: 'A', rank: 1 },
    ],
  });
  expect(client.readQuery({ query: GetAirQualityDocument, variables: place })).toBeNull();
});

describe.each([
  ['its own response', GetUsEpaAirQualityDocument],
  ['the first response to another document', GetAirQualityDetailsDocument],
])("the air-quality card's scale survives %s", (_, query: any) => {
  const failed = new Error('failed');
  const [good, moderate, unhealthy] = ['GOOD', 'MODERATE', 'UNHEALTHY'].map((kind, index) => ({
    kind,
    rangeMinimum: index * 50,
    rangeMaximum: index * 50 + 49,
  }));
  const index = { kind: 'US_EPA', scaleMaximum: 500, categories: [good, moderate, unhealthy] };
  const withCategories = (...categories: unknown[]) => ({ index: { ...index, categories } });

  it.each<[string, unknown]>([
    ['air quality', failed],
    ['the index', { index: failed }],
    ['all categories', { index: { ...index, categories: failed } }],
    ['one category', withCategories(good, failed, unhealthy)],
    ['two categories', withCategories(failed, moderate, failed)],
    ["a category's kind", withCategories(good, { ...moderate, kind: failed }, unhealthy)],
    ["a category's range", withCategories(good, { ...moderate, rangeMinimum: failed }, unhealthy)],
  ])('without %s', async (_part, airQuality) => {
    const { client, fetch } = setUpCache();
    await fetch(GetUsEpaAirQualityDocument, weather({ airQuality: { index } }), place);
    await fetch(query, weather({ location: { displayName: 'Paris' }, airQuality }), place);
    const card = client.readQuery({ query: GetUsEpaAirQualityDocument, variables: place });
    expect(card?.zarvoWeatherData?.airQuality?.index).toMatchObject(index);
  });
});

it('stores the hours of the forecast as one value, and replaces it on a refetch', async () => {
  const { client, fetch } = setUpCache();
  const hourAt = (timeText: string) => weather({ forecasts: { today: { hours: [{ timeText }] } } });
  const watched = client.watchQuery({
    query: GetDailyForecastDocument,
    variables,
    fetchPolicy: 'cache-only',
  });
  watched.subscribe(() => {});
  const readHours = () => watched.getCurrentResult().data?.zarvoWeatherData?.forecasts?.today?.hours;

  for (const timeText of ['9:00', '10:00']) {
    await fetch(GetDailyForecastDocument, hourAt(timeText));
    await expect.poll(readHours).toMatchObject([{ timeText, temperature: null }]);
  }
  // Field by field, a read would build new hours.
  const read = () => client.cache.readQuery({ query: GetDailyForecastDocument, variables });
  const before = read()?.zarvoWeatherData?.forecasts?.today?.hours?.[0];
  (client.cache as InMemoryCache).gc({ resetResultCache: true });
  expect(read()?.zarvoWeatherData?.forecasts?.today?.hours?.[0]).toBe(before);
});
