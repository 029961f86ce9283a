/*
 * Tests the whole details screen against a simulated service, from the route parameter to the
 * requests that are sent. openDetails fixes the clock, sets the parameter, prepares the responses
 * and then mounts the screen; the tests act through roles and labels and compare operation names,
 * texts and logged events. The mocks share the app object, so a test must set its flags before it
 * calls openDetails. Several tests swap the responder halfway to make the service fail, wait or
 * recover.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { OutageContext } from '@/core/outage';
import { fullWindow } from '@/core/testing';
import { GetPollenAndAirQualitySummariesDocument, GetPollenDocument } from '@/graphql/documents';
import { type CardOptions, renderCard } from '@/testing';
import { recordEvents } from '../testing';
import { ConditionDetailsScreen } from './condition-details-screen';

/**
 * Vitest moves vi.mock calls above the imports, so what their factories use must be hoisted as
 * well. Flags and parameters are read through app at each call, which lets a test replace them.
 */
const app = vi.hoisted(() => ({
  params: {},
  flags: {},
  navigation: { addListener: vi.fn((_event: string, _listener: (event: object) => void) => () => {}) },
  logHandledError: vi.fn(),
}));
vi.mock('expo-router', () => ({
  default: {
    useLocalSearchParams: () => app.params,
    useNavigation: () => app.navigation,
    // Renders as plain text, so the redirect test can read the target from the container.
    Redirect: ({ href }: { href: string }) => `Redirect to ${href}`,
  },
}));
vi.mock('@/core/features', () => ({ useFeatures: () => app.flags }));
vi.mock('@/core/places', () => ({ useSavedLocations: () => ({ selectedWoeid: 1019 }) }));
vi.mock('@/core/telemetry', () => ({
  logHandledError: app.logHandledError,
  addBreadcrumb() {},
  logMessage() {},
}));

/** In London, which is an hour ahead. */
const MORNING = Date.UTC(2026, 3, 14, 7, 15) / 1000;
/**
 * 23:00 UTC on 14 April is 00:00 on 15 April in London, so this is where the day ends. MORNING is
 * 8:15 there.
 */
const MIDNIGHT = Date.UTC(2026, 3, 14, 23) / 1000;

beforeEach(() => {
  app.flags = { clickthroughConditionsEnabled: true };
  // Cleared instead of replaced, because the telemetry mock holds on to this very function.
  app.logHandledError.mockClear();
});
afterEach(() => void vi.useRealTimers());

const details = (
  <SafeAreaInsetsContext value={fullWindow.insets}>
    <ConditionDetailsScreen />
  </SafeAreaInsetsContext>
);

/** `isDown` fails the first requests; `recover` ends that. */
async function openDetails(
  condition: unknown,
  { isDown = false, ...options }: Partial<CardOptions> & { isDown?: boolean } = {},
) {
  const { now = MORNING } = options;
  // setTimeout stays real, so the delay in fail and the waiting of findBy and waitFor still work.
  // The clock takes milliseconds, while now is in seconds.
  vi.useFakeTimers({ now: now * 1000, toFake: ['Date', 'setInterval', 'clearInterval'] });
  app.params = { condition };
  // Starts with an empty card, which gives access to the responder before the details exist. Thus
  // isDown already applies to their first requests.
  const view = await renderCard(<></>, { documents: [], now, ...options });
  const fail = () =>
    view.respondWith(async () => {
      // Leaves the loading state on screen for a moment, so that a test can find the skeleton
      // before the error arrives.
      await new Promise((resolve) => setTimeout(resolve, 20));
      return new Response(null, { status: 500 });
    });
  if (isDown) fail();
  view.rerender(details);
  // Sorted, so the expected lists do not depend on the order in which the queries start. Reads
  // view.requests, which tests empty in place with length = 0.
  const sent = () => view.requests.map(({ body }) => body.operationName ?? '').sort();
  return { ...view, sent, fail, recover: () => view.respondWith(view.respond) };
}

const press = (role: string, name: string | RegExp) => fireEvent.click(screen.getByRole(role, { name }));
const selectedHour = () => screen.getByRole('slider').getAttribute('aria-valuetext');
/**
 * Moves the faked date and intervals together; act applies the renders that follow.
 */
const passMinutes = (minutes: number) => act(() => vi.advanceTimersByTimeAsync(minutes * 60_000));

async function choose(menu: RegExp, item: string) {
  press('button', menu);
  fireEvent.click(await screen.findByRole('menuitem', { name: item }));
}

it('redirects to the forecast and fetches nothing while the feature flag is off', async () => {
  app.flags = {};
  const { container, sent } = await openDetails('wind');
  expect([container.textContent, sent()]).toEqual(['Redirect to /', []]);
});

// 'foo' falls back to air quality and the array opens its first entry. Wind and the moon send the
// same three operations, while air quality manages with one, summary and location included.
it.each([
  ['foo', 'Loading air quality forecast…', ['GetAirQualityDetails']],
  [
    ['wind', 'moon'],
    'Loading wind forecast…',
    ['GetConditionDetails', 'GetCurrentConditions', 'GetDailySummary'],
  ],
  ['moon', 'Loading moon phases…', ['GetConditionDetails', 'GetCurrentConditions', 'GetDailySummary']],
  ['pollen', 'Loading weather...', ['GetCurrentConditions', 'GetPollen', 'GetPollenSummary']],
])('opens %j on its skeleton and sends each query once', async (condition, skeleton, operations) => {
  const { sent } = await openDetails(condition);
  expect(screen.getByLabelText(skeleton).getAttribute('aria-busy')).toBe('true');
  // Waits for the summary and the facts too, so that a query they might send late is counted
  // below.
  await screen.findByTestId('condition-summary');
  await screen.findByLabelText('Location, London');
  await waitFor(() => expect(screen.queryByLabelText(skeleton)).toBeNull());
  expect(sent()).toEqual(operations);
});

it.each([
  ['airQuality', 'Air quality', /^US EPA AQI, \d+\/500$/],
  ['humidity', 'Humidity', /^Relative humidity, \d+%$/],
  ['pollen', 'Pollen', /^Birch, /],
])('offers a retry when the query of %s fails', async (condition, name, row) => {
  const { recover, sent } = await openDetails(condition, { isDown: true });
  await screen.findByRole('heading', { name: `${name} forecast unavailable` });
  // Equal to its own set of names, so no operation was sent twice before the retry.
  expect(sent()).toEqual([...new Set(sent())]);
  recover();
  press('button', 'Try again');
  // There is still no data, so the retry goes back to the skeleton.
  await screen.findByLabelText(/^Loading /);
  expect(await screen.findByLabelText(row)).toBeTruthy();
});

// Each case sets one part of the GetPollen response to null and adds an error. In the last one the
// broken response is in the cache before pollen is selected.
it.each([
  ['forecasts.daily', 'while the details are open'],
  ['forecasts.daily.days.0', 'while the details are open'],
  ['forecasts.daily.days.0.types', 'while the details are open'],
  ['forecasts.daily', 'before'],
])('offers a retry when only summaries are cached and pollen.%s fails %s', async (part, time) => {
  const path = ['zarvoWeatherData', 'pollen', ...part.split('.')];
  const { client, respond, respondWith, recover } = await openDetails('wind', {
    documents: [GetPollenAndAirQualitySummariesDocument],
  });
  respondWith(async (request) => {
    const response = await (await respond(request)).json();
    if (request.body.operationName !== 'GetPollen') return Response.json(response);
    // Walks to the object that holds the last name of the path: for forecasts.daily.days.0 that is
    // the days array, whose entry 0 then becomes null.
    const parent = path.slice(0, -1).reduce((value, name) => value[name], response.data);
    parent[path.at(-1)!] = null;
    return Response.json({ ...response, errors: [{ message: 'broken', path }] });
  });
  // Must match the variables of the screen's own query, including the mocked woeid, or the result
  // would be cached under another key.
  const variables = { woeid: 1019, lang: 'en-US' };
  if (time === 'before')
    await act(() => client.query({ query: GetPollenDocument, variables, errorPolicy: 'all' }));

  await choose(/^Choose condition/, 'Pollen');
  const findError = () => screen.findByRole('heading', { name: 'Pollen forecast unavailable' });
  await findError();
  // The first retry meets the same broken response and must end in the error card again; the one
  // after recover succeeds.
  press('button', 'Try again');
  await screen.findByLabelText('Loading weather...');
  await findError();
  recover();
  press('button', 'Try again');
  expect(await screen.findByLabelText(/^Birch, /)).toBeTruthy();
});

it('blames the connection, not the service, for a forecast that is missing offline', async () => {
  const { rerender } = await openDetails('humidity', { isDown: true });
  expect(await screen.findByText('Something went wrong on our end.')).toBeTruthy();
  // The request is not repeated: the outage context alone changes the text of the card.
  rerender(<OutageContext value="no-internet">{details}</OutageContext>);
  expect(await screen.findByText('No internet connection')).toBeTruthy();
  expect(screen.queryByText('Something went wrong on our end.')).toBeNull();
});

it('keeps an hour for each day and the unit for both, without another request', async () => {
  const { taps } = recordEvents();
  const { sent } = await openDetails('wind');
  await screen.findByRole('slider', { name: 'Hourly wind speed chart in km/h' });
  const requests = sent();
  expect(selectedHour()).toMatch(/^8\sAM, /);
  // 8:15 plus 16 minutes is 8:31, past the half hour, so the selection moves from 8 to 9 AM.
  await passMinutes(16);
  expect(selectedHour()).toMatch(/^9\sAM, /);

  // Bar 18 is 6 PM. Today must return to it after the visit to tomorrow, which starts at 12 AM.
  fireEvent.click(screen.getByTestId('hourly-bar-18'));
  press('tab', 'Tomorrow');
  // The repeated tap, like choosing km/h while it is already the unit, must leave no event in the
  // list below.
  press('tab', 'Tomorrow');
  expect(selectedHour()).toMatch(/^12\sAM, /);
  await choose(/^Choose wind speed unit/, 'km/h');
  await choose(/^Choose wind speed unit/, 'knots');
  press('tab', 'Today');
  expect(selectedHour()).toMatch(/^6\sPM, .*wind speed \d+ kn/);
  expect(sent()).toEqual(requests);
  expect(taps()).toEqual([
    'condition_day_tap wind-tomorrow',
    'chart_option_tap wind-knots',
    'condition_day_tap wind-today',
  ]);
});

it('returns to today at every menu choice, and shares one response between humidity and the moon', async () => {
  const { taps } = recordEvents();
  const { sent } = await openDetails('humidity');
  await screen.findByRole('slider');
  press('tab', 'Tomorrow');
  // Humidity is already selected, so this logs the opening of the menu but no selection, and still
  // leaves tomorrow.
  await choose(/^Choose condition/, 'Humidity');
  expect(screen.getByRole('tab', { selected: true }).textContent).toBe('Today');

  await choose(/^Choose condition/, 'Moon');
  expect(await screen.findByRole('heading', { name: 'Next 10 days' })).toBeTruthy();
  expect(screen.queryByRole('tab')).toBeNull();
  expect(sent().filter((name) => name === 'GetConditionDetails')).toHaveLength(1);
  // The first event is the tap on tomorrow, which is not the subject here.
  expect(taps().slice(1)).toEqual([
    'condition_menu_tap humidity',
    'condition_menu_tap humidity',
    'condition_menu_select_tap moon',
  ]);
});

it('lets a request go on while another condition is selected', async () => {
  const { sent, requests, respondWith, respond } = await openDetails('humidity');
  await screen.findByRole('slider');
  // Emptied in place, because sent reads this same array.
  requests.length = 0;
  let release = () => {};
  const held = new Promise<void>((resolve) => (release = resolve));
  // Holds back the responses until release, so the air quality request is still under way during
  // all three menu choices.
  respondWith(async (request) => {
    await held;
    return respond(request);
  });
  await choose(/^Choose condition/, 'Air quality');
  await choose(/^Choose condition/, 'Humidity');
  await choose(/^Choose condition/, 'Air quality');
  release();
  expect(await screen.findByLabelText(/^US EPA AQI, /)).toBeTruthy();
  // Returning to air quality joins the pending request instead of sending a second one.
  expect(sent().filter((name) => name === 'GetAirQualityDetails')).toHaveLength(1);
});

it('refetches air quality when its day ends, and keeps the chart when that fails', async () => {
  const { sent, fail, recover } = await openDetails('airQuality', { now: MIDNIGHT - 90 });
  await screen.findByRole('slider');
  fireEvent.click(screen.getByTestId('hourly-bar-5'));
  fail();
  await passMinutes(1);
  // 90 seconds before midnight plus one minute is 23:59:30: the day has not ended, so there is no
  // refetch and 5 AM stays selected.
  expect([sent().length, selectedHour()]).toEqual([1, expect.stringMatching(/^5\sAM, Observed, /)]);

  await passMinutes(1);
  await screen.findByText('Some air quality data could not be loaded.');
  await passMinutes(3);
  // The clock passed midnight at 00:00:30 and then ran three more minutes. Still two requests in
  // all: the failed refetch is not repeated by itself.
  expect([sent().length, selectedHour()]).toEqual([2, expect.stringMatching(/^12\sAM, /)]);
  expect(app.logHandledError).toHaveBeenCalledWith(expect.any(Error), {
    feature: 'aqi-details',
    stage: 'day-rollover',
  });

  recover();
  press('button', 'Try again');
  await waitFor(() => expect(screen.queryByText('Some air quality data could not be loaded.')).toBeNull());
  // The old response stays available during the retry, so the chart must not give way to a
  // skeleton.
  expect(screen.queryByTestId('condition-chart-skeleton')).toBeNull();
});

it('does not report a retry that ends because the sheet closes', async () => {
  const { requests, respondWith, unmount } = await openDetails('airQuality', { isDown: true });
  await screen.findByRole('heading', { name: 'Air quality forecast unavailable' });
  // This response never settles, so the retry can end in no other way than by the abort on
  // unmounting.
  respondWith(() => new Promise(() => {}));
  press('button', 'Try again');
  await screen.findByLabelText(/^Loading /);
  unmount();
  await expect.poll(() => requests.at(-1)?.signal.aborted).toBe(true);
  expect(app.logHandledError).not.toHaveBeenCalled();
});

it('calls no other day today while the service fails, and refetches the forecast and its summary', async () => {
  const { sent, fail, requests } = await openDetails('wind', { now: MIDNIGHT - 90 });
  await screen.findByRole('slider');
  await screen.findByTestId('condition-summary');
  const summary = () => screen.queryByTestId('condition-summary')?.textContent;
  press('tab', 'Tomorrow');
  const tomorrow = [selectedHour(), summary()];
  press('tab', 'Today');
  // Makes the later comparison meaningful: if both summaries were equal, it would also pass
  // without a change of day.
  expect(summary()).not.toBe(tomorrow[1]);

  requests.length = 0;
  fail();
  await passMinutes(2);
  // At 00:00:30 today is the date that was tomorrow. Although the refetch fails, the tab must show
  // what tomorrow showed before, not the day that has ended.
  expect([selectedHour(), summary()]).toEqual(tomorrow);
  expect(sent()).toEqual(['GetConditionDetails', 'GetDailySummary']);
});

it.each([
  ['GO_BACK', ['close_tap uv-index-close']],
  ['POP_TO_TOP', []],
])('removed by %s, logs %j', async (type, logged) => {
  const { taps } = recordEvents();
  const { unmount } = await openDetails('uvIndex');
  await screen.findByRole('slider');
  unmount();
  // The mocked navigation emits nothing, so the test itself calls the listener registered last,
  // with the action that removed the screen. Going back logs a close, popping to the top does not.
  app.navigation.addListener.mock.lastCall?.[1]({ data: { action: { type } } });
  expect(taps()).toEqual(logged);
});

it('replaces the UV chart when the last hour of daylight has ended', async () => {
  // This is 20:59 in London, so the minute that passes below brings the clock to 21:00.
  await openDetails('uvIndex', { now: MIDNIGHT - 3 * 3600 - 60 });
  await screen.findByRole('slider', { name: /^Hourly UV index chart, Sunset at 7:\d\d\sPM$/ });
  await passMinutes(1);
  expect(screen.getByText(/^UV returns at sunrise, 6:\d\d\sAM\.$/)).toBeTruthy();
});

it.each<[string, (days: any[]) => unknown, string | RegExp]>([
  ['only today', (days) => (days.length = 1), 'Pollen forecast for tomorrow is unavailable.'],
  ['no day', (days) => (days.length = 0), /^No pollen forecast available/],
  ['a tomorrow without pollen', (days) => (days[1].types = []), /^No pollen forecast available/],
])('with %s in the pollen forecast, the tab of tomorrow says what is missing', async (_, reduce, text) => {
  await openDetails('pollen', {
    // The prefix also matches GetPollenSummary, so the summary and the forecast are cut down
    // alike.
    change(data, operation) {
      if (operation.startsWith('GetPollen')) reduce(data.zarvoWeatherData.pollen.forecasts.daily.days);
    },
  });
  press('tab', 'Tomorrow');
  expect(await screen.findByText(text)).toBeTruthy();
});

it('still says after a failed refetch that pollen is forecast for today only', async () => {
  const { client, fail } = await openDetails('pollen', {
    change(data, operation) {
      if (operation === 'GetPollen') data.zarvoWeatherData.pollen.forecasts.daily.days.length = 1;
    },
  });
  press('tab', 'Tomorrow');
  const text = 'Pollen forecast for tomorrow is unavailable.';
  await screen.findByText(text);
  fail();
  const results = await act(() => client.refetchQueries({ include: [GetPollenDocument] }));
  // Proves that the refetch has really failed before the text is checked again.
  expect(results[0]?.error).toBeDefined();
  expect(screen.getByText(text)).toBeTruthy();
});

// The tint needs both the flag and the source INTERNAL; either one alone gives none.
it.each([
  [true, 'INTERNAL', 1],
  [true, 'GENERATED', 0],
  [false, 'INTERNAL', 0],
])(
  'with the highlight flag %s, tints a summary from %s %d times',
  async (summaryFallbackHighlight, source, count) => {
    // Spreads the existing flags, since without clickthroughConditionsEnabled the screen would
    // redirect.
    app.flags = { ...app.flags, summaryFallbackHighlight };
    await openDetails('wind', {
      change(data, operation) {
        if (operation === 'GetDailySummary')
          data.zarvoWeatherData.forecasts.daily.days[0].summary.source = source;
      },
    });
    await screen.findByTestId('condition-summary');
    expect(screen.queryAllByTestId('condition-summary-fallback')).toHaveLength(count);
  },
);
