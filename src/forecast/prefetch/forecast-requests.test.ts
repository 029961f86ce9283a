import { onTestFinished } from 'vitest';
import '@/i18n/set-up';
import type { SavedLocation } from '@/core/places';
import { GetAlertsDocument } from '@/graphql/documents';
import { respondFrom, createTestClient, type SentRequest } from '@/graphql/testing';
import { listPages } from '@/pager/forecast-pages';
import { createForecastRequests } from './forecast-requests';
import { type ForecastQueryContext, requestOf } from './query-context';
import { REFETCH } from './weather-requests';

const context: ForecastQueryContext = {
  location: null,
  unitSystem: 'METRIC',
  language: 'en-US',
  clickthroughConditionsEnabled: false,
};
const MAX_AGE_MS = 10 * 60_000;
const neverAborted = new AbortController().signal;
const pagesOf = (...woeids: number[]) => listPages(false, woeids);

const nextTick = () => new Promise((resolve) => setTimeout(resolve));

// happy-dom has no idle callbacks.
const requestIdle = vi.fn<(run: () => void, options: IdleRequestOptions) => unknown>();
vi.stubGlobal('requestIdleCallback', requestIdle);
beforeEach(() => void requestIdle.mockReset().mockImplementation((run) => setTimeout(run)));

// Non-null parents: with null in the cache, a later document would count as cached and not be requested.
const weather = { zarvoWeatherData: { location: {}, conditions: {}, forecasts: { daily: { days: [{}] } } } };
const broken = () => Promise.reject(new Error('broken'));
const partialWeather = {
  zarvoWeatherData: {
    conditions: { temperature: broken },
    forecasts: { daily: { days: [{}] }, today: broken },
  },
};

/** A service that holds its responses until they are released. `sent` lists the requests since the last call. */
function createSlowService(dataFor: (request: SentRequest) => object = () => weather) {
  let pending: (() => void)[] = [];
  const { client, requests } = createTestClient(async (request) => {
    await new Promise<void>((resolve) => pending.push(resolve));
    return respondFrom(dataFor(request))(request);
  });
  const loadImage = vi.fn<(url: string) => Promise<boolean>>(async () => true);
  return {
    client,
    loadImage,
    run: createForecastRequests(client, loadImage),
    sent: async () => {
      await nextTick();
      return requests
        .splice(0)
        .map(({ body }) => `${body.operationName?.replace('Get', '')} ${placeOf(body.variables)}`);
    },
    releaseResponses: async () => {
      pending.splice(0).forEach((resolve) => resolve());
      await nextTick();
      await nextTick();
    },
  };
}
const placeOf = ({ woeid, input }: Record<string, any>) => woeid ?? input?.woeid;

const upperDocuments = ['DailyForecast 7', 'MinuteForecast 7', 'Alerts 7'];
const lowerDocuments = ['AirQuality 7', 'Pollen 7', 'AssortedConditions 7', 'Moon 7'];

describe('warming up a page', () => {
  it('requests the visible documents first, and only uncached ones', async () => {
    const { run, sent, releaseResponses } = createSlowService();
    const warmUp = run.warmUp(pagesOf(7)[0]!, context);
    expect(await sent()).toEqual(['CurrentConditions 7', ...upperDocuments, 'LocationPhoto 7']);
    await releaseResponses();
    expect(await sent()).toEqual([...lowerDocuments, 'LocationCondition 7']);
    await releaseResponses();
    await warmUp;

    await run.warmUp(pagesOf(7)[0]!, context);
    expect(await sent()).toEqual([]);
  });

  it('also requests the summaries when details are enabled', async () => {
    const { run, sent, releaseResponses } = createSlowService();
    void run.warmUp(pagesOf(7)[0]!, { ...context, clickthroughConditionsEnabled: true });
    await sent();
    await releaseResponses();
    expect(await sent()).toEqual([
      'UsEpaAirQuality 7',
      'Pollen 7',
      'AssortedConditions 7',
      'Moon 7',
      'DailySummaries 7',
      'PollenAndAirQualitySummaries 7',
      'LocationCondition 7',
    ]);
  });

  it('is complete after sharing a request that an open sheet has sent before', async () => {
    const { client, run, sent, releaseResponses } = createSlowService();
    const request = requestOf(pagesOf(7)[0]!, GetAlertsDocument, context)!;
    const sentAt = Date.now();
    void client.query({ ...request, fetchPolicy: 'network-only' });
    await sent();
    await vi.waitUntil(() => Date.now() > sentAt);

    const warmUp = run.warmUp(pagesOf(7)[0]!, context);
    expect(await sent()).not.toContain('Alerts 7');
    await releaseResponses();
    await sent();
    await releaseResponses();
    expect(await warmUp).toBe(true);
  });

  it('stops when it is aborted by a newer one', async () => {
    const { run, sent, releaseResponses } = createSlowService();
    const older = new AbortController();
    const warmUp = run.warmUp(pagesOf(7)[0]!, context, { signal: older.signal });
    await sent();
    older.abort();
    await releaseResponses();
    await warmUp;
    expect(await sent()).toEqual([]);
  });
});

describe('a warm-up and a refresh that overlap, as at launch', () => {
  function launch() {
    const service = createSlowService();
    void service.run.warmUp(pagesOf(7)[0]!, context);
    void service.run.refresh(pagesOf(7, 8), context);
    return service;
  }

  it('write a shared response to the cache once', async () => {
    const { client, sent, releaseResponses } = launch();
    const write = vi.spyOn(client.cache, 'write');
    const { length } = await sent();
    await releaseResponses();
    expect(write).toHaveBeenCalledTimes(length);
  });

  it('request nothing that is out of view until the cards have rendered, two seconds at most', async () => {
    requestIdle.mockImplementation(() => {});
    const { sent, releaseResponses } = launch();
    const whileBusy: string[] = [];
    for (let round = 0; round < 4; round++) {
      whileBusy.push(...(await sent()));
      await releaseResponses();
    }
    const outOfView = ['DailyForecast 8', 'Moon 7'];
    expect(whileBusy.filter((name) => outOfView.includes(name))).toEqual([]);

    for (const [run, { timeout }] of requestIdle.mock.calls) {
      expect(timeout).toBeLessThanOrEqual(2000);
      run();
    }
    expect(await sent()).toEqual(expect.arrayContaining(outOfView));
  });
});

it('shares a request in the foreground with the background, but not the other way round', async () => {
  const { run, sent, releaseResponses } = createSlowService();
  const [page] = pagesOf(7);
  const inForeground = { maxAgeMs: REFETCH };
  const inBackground = { ...inForeground, isBackground: true };
  const above = ['CurrentConditions 7', ...upperDocuments];
  void run.fetchAboveFold(page!, context, inForeground);
  void run.fetchAboveFold(page!, context, inBackground);
  expect(await sent()).toEqual(above);
  await releaseResponses();
  await run.untilQuiet();

  void run.fetchAboveFold(page!, context, inBackground);
  void run.fetchAboveFold(page!, context, inForeground);
  expect(await sent()).toEqual([...above, ...above]);
  await releaseResponses();
  await run.untilQuiet();
});

it('fetches all pages four at a time, and skips one without a place', async () => {
  const { run, sent, releaseResponses } = createSlowService();
  const visit = run.fetchNamesAndPhotos(listPages(true, [1, 2, 3, 4, 5]), context, neverAborted);
  const namesAndPhotos = (...woeids: number[]) =>
    ['LocationCondition', 'LocationPhoto'].flatMap((name) => woeids.map((woeid) => `${name} ${woeid}`));
  expect(await sent()).toEqual(namesAndPhotos(1, 2, 3));
  await releaseResponses();
  expect(await sent()).toEqual(namesAndPhotos(4, 5));
  await releaseResponses();
  await visit;
});

it('requests no further pages once the visit is aborted', async () => {
  const { run, sent, releaseResponses } = createSlowService();
  const visit = new AbortController();
  const hasEnded = run.fetchNamesAndPhotos(pagesOf(1, 2, 3, 4, 5), context, visit.signal);
  await sent();
  visit.abort();
  await releaseResponses();
  expect(await sent()).toEqual([]);
  await hasEnded;
});

it('requests no further pages once all names of a batch have failed', async () => {
  const { client, requests } = createTestClient(() => Response.error());
  const run = createForecastRequests(client, async () => true);
  await run.fetchNamesAndPhotos(pagesOf(1, 2, 3, 4, 5), context, neverAborted);
  expect(new Set(requests.map(({ body }) => placeOf(body.variables)))).toEqual(new Set([1, 2, 3, 4]));
});

describe('a refresh', () => {
  it('requests group by group, and soon again only the pages that got no weather', async () => {
    const { run, sent, releaseResponses } = createSlowService(({ body }) =>
      body.variables.woeid === 8 ? {} : weather,
    );
    const refresh = run.refresh(pagesOf(7, 8), context);
    expect(await sent()).toEqual(['CurrentConditions 7', 'CurrentConditions 8']);
    await releaseResponses();
    expect(await sent()).toEqual(['LocationPhoto 7', 'LocationPhoto 8', ...upperDocuments]);
    await releaseResponses();
    expect(await sent()).toEqual(upperDocuments.map((name) => name.replace('7', '8')));
    await releaseResponses();
    expect((await sent()).filter((name) => name.endsWith('7'))).toEqual(lowerDocuments);
    await releaseResponses();
    await refresh;

    // Page 7 is the one on screen. While it renders, the thread has no idle time.
    requestIdle.mockImplementationOnce(() => undefined);
    void run.refresh(pagesOf(7, 8), context, { maxAgeMs: MAX_AGE_MS });
    expect(await sent()).toEqual([]);
    requestIdle.mock.lastCall![0]();
    expect(await sent()).toEqual(['CurrentConditions 8']);
  });

  // Nothing but failures would be requested, and they would count as an outage.
  it('leaves out a page whose first cards are fresh, although a lower card has failed', async () => {
    const { client, requests } = createTestClient((request) =>
      request.body.operationName === 'GetMoon' ? Response.error() : respondFrom(weather)(request),
    );
    const { refresh } = createForecastRequests(client, async () => true);
    await refresh(pagesOf(7, 8), context);
    requests.length = 0;
    await refresh(pagesOf(7, 8), context, { maxAgeMs: MAX_AGE_MS });
    expect(requests).toEqual([]);
  });

  it.each([
    ['the network is down', () => Response.error()],
    ['the service sends an error page', () => new Response('<html>', { status: 200 })],
    ['the response has no weather', respondFrom({ zarvoWeatherData: null })],
  ])('ends early when %s', async (_, respond) => {
    const { client, requests } = createTestClient(respond);
    const { refresh } = createForecastRequests(client, async () => true);
    await refresh(pagesOf(7, 8), context);
    expect(requests).toHaveLength(2);
  });

  it.each([
    ['a response of the greatest age is reused', MAX_AGE_MS, respondFrom(weather), 0],
    ['an older one is not', MAX_AGE_MS + 1, respondFrom(weather), 1],
    ['nor is one from before the clock was set back', -61_000, respondFrom(weather), 1],
    ['nor a partial one', 1000, respondFrom(partialWeather), 1],
  ])('of stale pages: %s', async (_, ageMs, respond, repeats) => {
    const clock = vi.spyOn(Date, 'now').mockReturnValue(MAX_AGE_MS);
    onTestFinished(() => clock.mockRestore());
    const { client, requests, respondWith } = createTestClient(respond);
    const { fetchAboveFold, refresh } = createForecastRequests(client, async () => true);
    await fetchAboveFold(pagesOf(7)[0]!, context);
    requests.length = 0;
    respondWith(respondFrom(weather));

    clock.mockReturnValue(MAX_AGE_MS + ageMs);
    await refresh(pagesOf(7), context, { maxAgeMs: MAX_AGE_MS });
    const count = (name: string) => requests.filter(({ body }) => body.operationName === name).length;
    expect([count('GetCurrentConditions'), count('GetDailyForecast')]).toEqual([repeats, repeats]);
  });

  it('can request a photo other than the cached one, and loads its smallest size', async () => {
    const photo = (id: string) => ({
      id,
      image: {
        tessaroImagesV2: [
          { url: `${id}-large`, width: 200, height: 300 },
          { url: id, width: 20, height: 30 },
        ],
      },
    });
    const clock = vi.spyOn(Date, 'now').mockReturnValue(0);
    onTestFinished(() => clock.mockRestore());
    const { client, requests, respondWith } = createTestClient(
      respondFrom({ zarvoWeatherData: { photo: photo('lake') } }),
    );
    const loaded: string[] = [];
    const run = createForecastRequests(client, async (url) => loaded.push(url));
    await run.fetchNamesAndPhotos(pagesOf(7), context, neverAborted);
    respondWith(respondFrom({ zarvoWeatherData: { photo: photo('hill') } }));
    clock.mockReturnValue(MAX_AGE_MS + 1);
    await run.refresh(pagesOf(7), context, { wantsOtherPhotos: true });
    // Neither after a failure nor after an outage is the new photo replaced.
    await run.warmUp(pagesOf(7)[0]!, context, { maxAgeMs: MAX_AGE_MS });
    await run.refresh(pagesOf(7), context);
    await nextTick();

    const photos = requests.filter(({ body }) => body.operationName === 'GetLocationPhoto');
    expect(photos.map(({ body }) => body.variables.lastSeenPhotoId)).toEqual([undefined, 'lake']);
    expect(loaded).toEqual(['lake', 'hill']);
  });
});

it('finds the saved places whose name has changed', async () => {
  const names: Record<number, object> = {
    1: { name: 'Kyiv', displayName: 'Kyiv, Ukraine', contextLabel: 'Ukraine' },
    2: { name: 'Rome', displayName: null, contextLabel: null },
    3: { name: null },
  };
  const { client } = createTestClient((request) =>
    respondFrom({ zarvoWeatherData: { location: names[Number(request.body.variables.woeid)] } })(request),
  );
  const saved: SavedLocation[] = [
    { woeid: 1, name: 'Kiev', contextLabel: 'Ukraine', centroidLatitude: 50.45, centroidLongitude: 30.52 },
    { woeid: 2, name: 'Rome', contextLabel: '' },
    { woeid: 3, name: 'Nameless', contextLabel: '' },
    { woeid: 4, name: 'Never requested', contextLabel: '' },
  ];
  const run = createForecastRequests(client, async () => true);
  await run.fetchNamesAndPhotos(pagesOf(1, 2, 3), context, neverAborted);
  expect(run.findRenamedPlaces(saved, context)).toEqual([
    { ...saved[0], name: 'Kyiv', displayName: 'Kyiv, Ukraine' },
  ]);
});
