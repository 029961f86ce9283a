/*
 * Mounts the alert list and detail screens with router, pager and saved places mocked, and checks
 * what they show, request and log, and when they close. The mocks read the shared `app` object at
 * call time, so a test changes the route by assigning `app.params` and rendering again. Answers
 * are shaped by a `change` callback or replaced through `respondWith`, and refetches then make
 * alerts begin, end or move. A swipe is simulated by calling `onPageSelected` on the captured
 * pager props.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react';
import { type ComponentType, useImperativeHandle } from 'react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { type DeviceLocation, getWeatherLocation, LocationContext } from '@/core/location';
import { createStore } from '@/core/store';
import { fullWindow } from '@/core/testing';
import { GetAlertsDocument, GetLocationConditionDocument } from '@/graphql/documents';
import type { SentRequest } from '@/graphql/testing';
import { type CardOptions, findFieldProblems, renderCard } from '@/testing';
import { SEVERITY_TIER_COLORS } from '@/weather/alerts';
import type { PagerViewProps } from '@packages/platform/pager-view';
import { linkedFieldsOf, recordEvents } from '../testing';
import { AlertDetailScreen } from './alert-detail-screen';
import { AlertListScreen } from './alert-list-screen';

/**
 * Hoisted because `vi.mock` factories are moved above the imports and could not reach an ordinary
 * constant here.
 */
const app = vi.hoisted(() => ({
  params: {},
  isOnTop: true,
  router: { push: vi.fn(), back: vi.fn(), dismissAll: vi.fn() },
  /** That of the React root in which the sheet is mounted. `router` may belong to a newer one. */
  ownRouter: { dismissAll: vi.fn() },
  pager: null! as PagerViewProps,
  pagerCommands: [] as [name: string, page: number][],
}));
vi.mock('expo-router', () => ({
  default: {
    useLocalSearchParams: () => app.params,
    useIsFocused: () => app.isOnTop,
    useRouter: () => app.ownRouter,
    router: app.router,
  },
}));
vi.mock('@/core/features', () => ({ useFeatures: () => ({}) }));
vi.mock('@/core/places', () => ({ useSavedLocations: () => ({ selectedWoeid: null }) }));
vi.mock('@/core/migration', () => ({ useMigrationComplete: () => true, useHasMigrated: () => false }));
// Renders all pages at once and keeps the latest props, so tests can act as the native pager.
vi.mock('@packages/platform/pager-view', () => ({
  PagerView(props: PagerViewProps) {
    app.pager = props;
    // Reports the page back at once after recording the command. The paging hook must ignore that
    // report, or its own moves would be logged as turns by the user.
    const execute = (name: string) => (page: number) => {
      app.pagerCommands.push([name, page]);
      props.onPageSelected(page);
    };
    useImperativeHandle(props.ref, () => ({
      setPage: execute('turn'),
      setPageWithoutAnimation: execute('jump'),
    }));
    return props.children;
  },
}));

/**
 * The tests rely on how many alerts these places have: none in London, one in Seattle and three in
 * New Orleans.
 */
const LONDON = 1019;
const SEATTLE = 1149;
const NEW_ORLEANS = 1389;
const documents = [GetAlertsDocument, GetLocationConditionDocument];

const at = (latitude: number, longitude: number) =>
  ({ coords: { latitude, longitude } }) as NonNullable<DeviceLocation['location']>;
const london = at(51.5, -0.1);
const newOrleans = at(29.95, -90.07);
const tokyo = at(35.69, 139.75);
const seattle = at(47.6, -122.3);

beforeEach(() => {
  vi.clearAllMocks();
  // A plain array is not touched by `clearAllMocks`, so commands of an earlier test would
  // otherwise remain.
  app.pagerCommands = [];
});

const sheet = (Screen: ComponentType) => (
  <SafeAreaInsetsContext value={fullWindow.insets}>
    <Screen />
  </SafeAreaInsetsContext>
);

function open(Screen: ComponentType, params: object, options: Partial<CardOptions> = {}) {
  // Route params are strings, hence the conversion. `params` is spread last, so a test can replace
  // the woeid or remove it with undefined.
  const { woeid = NEW_ORLEANS } = options;
  app.params = { woeid: String(woeid), ...params };
  return renderCard(sheet(Screen), { documents, woeid, ...options });
}

const press = (name: string | RegExp, role = 'button') => fireEvent.click(screen.getByRole(role, { name }));
/**
 * Throws unless exactly one dot is selected, so each use also checks that.
 */
const currentDot = () => screen.getByRole('tab', { selected: true }).getAttribute('aria-label');

describe.each([
  ['list', AlertListScreen, []],
  // A missing value also hides its label.
  [
    'detail',
    AlertDetailScreen,
    ['all data', 'alerts', 'active', 'affectedAreasText', 'startTimeText', 'endTimeText', 'descriptionText'],
  ],
])('the alert %s', (_name, Screen, linkedFields) => {
  it('tolerates every missing field', async () => {
    app.params = { woeid: String(NEW_ORLEANS) };
    // Without an end time in the second alert, there would be no such field to take away from it.
    const problems = await findFieldProblems(sheet(Screen), {
      documents: [GetAlertsDocument],
      woeid: NEW_ORLEANS,
      // findFieldProblems mutates the second alert, which has no end time in the fixture.
      change: (data) =>
        Object.assign(data.zarvoWeatherData.alerts?.active[1] ?? {}, { endTimeText: 'Friday' }),
    });
    expect(linkedFieldsOf(problems)).toEqual(linkedFields);
  });

  it.each([
    ['while it loads', {}, { documents: [] }],
    ['without a place', { woeid: undefined }, {}],
  ])('can be closed %s, and logs nothing', async (_, params, options) => {
    const { events } = recordEvents();
    const { unmount } = await open(Screen, params, options);
    press('Close');
    // Unmounting before the events are checked includes anything logged on the way out.
    unmount();
    // The close button goes through the global `router`. A sheet that closes by itself uses the
    // one from `useRouter`, which is why the mocks keep them apart.
    expect(app.router.dismissAll).toHaveBeenCalledOnce();
    expect(events).toEqual([]);
  });
});

// `open` adds woeid 1389 to the first case, where it wins over the coordinates. In the second,
// "abc" replaces it and is unusable, so the coordinates are passed on.
it.each([
  [{ latitude: '1', longitude: '2' }, { woeid: '1389' }],
  [
    { woeid: 'abc', latitude: '29.95', longitude: '-90.07' },
    { latitude: '29.95', longitude: '-90.07' },
  ],
])('a list opened with %o opens the picked alert of the same place', async (params, place) => {
  const { events } = recordEvents();
  await open(AlertListScreen, params);
  fireEvent.click(await screen.findByRole('button', { name: /, until Tue / }));
  expect(app.router.push.mock.calls).toEqual([
    [{ pathname: '/alert-detail', params: { ...place, alertIndex: 2 } }],
  ]);
  // Matching against an array also checks its length, so this allows one event and no more.
  expect(events).toMatchObject([{ zPageScreenName: 'alert-list-3', zCity: 'New Orleans' }]);
});

it('colours an alert with an unknown alias by its severity', async () => {
  const { container } = await open(
    AlertListScreen,
    {},
    {
      // No alert keeps a known alias, so each colour has to come from the severity.
      change: (data) =>
        data.zarvoWeatherData.alerts?.active.forEach((alert: any) => (alert.colorToken.alias = 'novel')),
    },
  );
  const icons = container.querySelectorAll<HTMLElement>('[aria-label=Warning]');
  // Keeps the first three numbers, so "rgb(1, 2, 3)" and "rgba(1, 2, 3, 0.5)" both give 1, 2, 3
  // and opacity does not matter.
  const digits = (color: string) => color.match(/\d+/g)?.slice(0, 3);
  // Holds only while the fixture lists one alert per tier, in the order of the colour table.
  expect([...icons].map((icon) => digits(getComputedStyle(icon).color))).toEqual(
    Object.values(SEVERITY_TIER_COLORS).map(digits),
  );
});

// An index past the end is cut to the last page, so 5 gives 2, while a negative or fractional one
// gives 0. A listed `alertId` beats the index, and an unlisted one falls back to it.
it.each([
  [{ alertIndex: '1' }, 1],
  [{ alertIndex: '5' }, 2],
  [{ alertIndex: '-1' }, 0],
  [{ alertIndex: '1.5' }, 0],
  [{ alertIndex: '0', alertId: '13893' }, 2],
  [{ alertIndex: '1', alertId: 'expired' }, 1],
])('opens %o on page %d and logs one screen view, for that alert', async (params, page) => {
  const { events } = recordEvents();
  await open(AlertDetailScreen, params);
  await screen.findByRole('tablist');
  // Both are checked because the pager could start on one page while the dots mark another.
  expect([app.pager.initialPage, currentDot()]).toEqual([page, `Page ${page + 1} of 3`]);
  expect(events).toMatchObject([{ screen_class: 'alert_detail', zPageContentUUID: `1389${page + 1}` }]);
});

it('logs the user’s page turns, but not its own jump to an alert that a refetch has moved', async () => {
  let isReversed = false;
  const { events, taps } = recordEvents();
  const { client } = await open(
    AlertDetailScreen,
    { alertId: '13891' },
    {
      // The flag is read whenever data is built, so flipping it later affects the refetch but not
      // the first list.
      change: (data) => isReversed && data.zarvoWeatherData.alerts?.active.reverse(),
    },
  );
  isReversed = true;
  await act(() => client.refetchQueries({ include: [GetAlertsDocument] }));
  await screen.findByRole('tab', { name: 'Page 3 of 3', selected: true });
  // Alert 13891 has moved from index 0 to 2. The pager reported that jump too, yet the single
  // event is still the first screen view.
  expect(events).toHaveLength(1);

  act(() => app.pager.onPageSelected(1));
  press('Page 1 of 3', 'tab');
  expect(currentDot()).toBe('Page 1 of 3');
  press('Back to alerts list');
  press('Close');
  // Picking a dot counts like a swipe, and both are `next_tap` even though the page number goes
  // down.
  expect(taps()).toEqual([
    'next_tap orange-alert',
    'next_tap yellow-alert',
    'back_tap alert-back',
    'close_tap alert-close',
  ]);
  expect(events[1]).toMatchObject({ zLinkPosition: 2 });
});

it('stays with the alert that is shown while others begin and end', async () => {
  const { events, taps } = recordEvents();
  let ids = ['1', '2', '3'];
  const { client, rerender } = await open(
    AlertDetailScreen,
    { alertId: '1' },
    {
      change(data) {
        const { alerts } = data.zarvoWeatherData;
        // Copies of the first alert differ in nothing but their id, so only the id can tell the
        // sheet which one to stay with.
        if (alerts) alerts.active = ids.map((id) => ({ ...alerts.active[0], id }));
      },
    },
  );
  // `splice(0)` empties the record, so each result holds just the commands since the previous
  // call.
  const takeChanges = () => [currentDot(), ...app.pagerCommands.splice(0)];
  async function receive(...active: string[]) {
    ids = active;
    await act(() => client.refetchQueries({ include: [GetAlertsDocument] }));
    return takeChanges();
  }
  // Events without a content id are dropped, which leaves the alerts whose screen view was logged,
  // in order.
  const shownAlerts = () => events.flatMap(({ zPageContentUUID }) => zPageContentUUID ?? []);

  act(() => app.pager.onPageSelected(1));
  expect(taps()).toHaveLength(1);
  // No command follows a swipe: the pager is already on that page, and sending it there again
  // would be redundant.
  expect(takeChanges()).toEqual(['Page 2 of 3']);
  // Alert 2 moves from index 1 to 2. A changed list calls for a jump without animation, since the
  // pager keeps its position rather than its alert.
  expect(await receive('new', '1', '2', '3')).toEqual(['Page 3 of 4', ['jump', 2]]);
  expect(await receive('2', '3')).toEqual(['Page 1 of 2', ['jump', 0]]);
  expect(shownAlerts()).toEqual(['1', '2']);

  // Alert 2 has ended, so the index it had, 0, now shows alert 3. That is a different alert and
  // gets a screen view of its own.
  expect(await receive('3', '4')).toEqual(['Page 1 of 2', ['jump', 0]]);
  expect(shownAlerts()).toEqual(['1', '2', '3']);

  app.params = { ...app.params, alertId: '4' };
  rerender(sheet(AlertDetailScreen));
  // The list is the same and only the route has changed, so the pager turns with animation. This
  // is not a tap by the user.
  expect(takeChanges()).toEqual(['Page 2 of 2', ['turn', 1]]);
  expect(taps()).toHaveLength(1);

  // An alert that is listed after all does not pull back a user who has turned the page meanwhile.
  app.params = { ...app.params, alertId: '5' };
  rerender(sheet(AlertDetailScreen));
  await screen.findByRole('tablist');
  // Selecting the page already shown does not count as a turn. Going to 1 and then 0 guarantees at
  // least one real turn, whichever page was open.
  act(() => app.pager.onPageSelected(1));
  act(() => app.pager.onPageSelected(0));
  expect(takeChanges()).toEqual(['Page 1 of 2']);
  expect(await receive('3', '4', '5')).toEqual(['Page 1 of 3', ['jump', 0]]);
});

describe('a tapped warning', () => {
  const requestedAlerts = (requests: SentRequest[]) =>
    requests.filter(({ body }) => body.operationName === 'GetAlerts').map(({ body }) => body.variables);

  // Each answer takes the next list, so a fourth request would find none and throw.
  it('is requested once when the cached list lacks it, the first behind the loading view', async () => {
    const lists = [
      ['1', '3'],
      ['1', '2', '3'],
      ['1', '2', '3', '4'],
    ];
    const { requests, rerender } = await open(
      AlertDetailScreen,
      { alertId: '2' },
      {
        change(data, operation) {
          const { alerts } = data.zarvoWeatherData;
          if (operation === 'GetAlerts')
            alerts.active = lists.shift()!.map((id) => ({ ...alerts.active[0], id }));
        },
      },
    );
    expect(screen.queryByRole('tab')).toBeNull();
    await screen.findByRole('tab', { name: 'Page 2 of 3', selected: true });
    // One request filled the cache with a list lacking alert 2, and the other looked for it.
    expect(requestedAlerts(requests)).toHaveLength(2);

    app.params = { ...app.params, alertId: '4' };
    rerender(sheet(AlertDetailScreen));
    await screen.findByRole('tab', { name: 'Page 4 of 4', selected: true });
    expect(requestedAlerts(requests)).toHaveLength(3);
  });

  /** Opens the sheet for the current location while the device's position in London may be old. */
  async function openInLondon() {
    const device = createStore({ location: london, isUpdating: true } as DeviceLocation);
    app.params = { alertId: '13892' };
    const { client, requests } = await renderCard(
      <LocationContext value={device}>{sheet(AlertDetailScreen)}</LocationContext>,
      { documents: [] },
    );
    // Waits until London's answer is in the cache. The spinner checked next is then due to the
    // position still updating, not to a running request.
    await act(() => vi.waitFor(() => expect(JSON.stringify(client.extract())).toContain('"active"')));
    expect(screen.getByRole('progressbar')).toBeTruthy();
    const update = (change: Partial<DeviceLocation>) => act(() => device.set(change));
    return { requests, update };
  }

  it('is looked for where the device has moved, and never at a third place', async () => {
    const { requests, update } = await openInLondon();
    update({ location: newOrleans });
    await screen.findByRole('tab', { name: 'Page 2 of 3', selected: true });
    // The alert was found in New Orleans, which settles the place. Going back to London must
    // neither change the page nor send a third request.
    update({ location: london, isUpdating: false });
    expect(currentDot()).toBe('Page 2 of 3');
    expect(requestedAlerts(requests)).toMatchObject([london.coords, newOrleans.coords]);
  });

  it('closes its sheet when the place to which the device has moved has no alerts either', async () => {
    const { requests, update } = await openInLondon();
    // London has already answered without alerts, but the device may still move, so the sheet has
    // to wait.
    expect(app.ownRouter.dismissAll).not.toHaveBeenCalled();
    update({ location: tokyo, isUpdating: false });
    await waitFor(() => expect(app.ownRouter.dismissAll).toHaveBeenCalledOnce());
    expect(requestedAlerts(requests)).toMatchObject([london.coords, tokyo.coords]);
  });
});

it('the sheet of the current location follows the forecast, and stays with the alert being read', async () => {
  const lists = [
    ['1', '2'],
    ['3', '4', '2'],
  ];
  const device = createStore({ location: newOrleans } as DeviceLocation);
  app.params = {};
  const { client } = await renderCard(
    <LocationContext value={device}>{sheet(AlertDetailScreen)}</LocationContext>,
    {
      documents: [],
      change(data, operation) {
        const { alerts } = data.zarvoWeatherData;
        if (operation === 'GetAlerts')
          alerts.active = lists.shift()!.map((id) => ({ ...alerts.active[0], id }));
      },
    },
  );
  await screen.findByRole('tab', { name: 'Page 1 of 2', selected: true });
  act(() => app.pager.onPageSelected(1));

  // As the forecast does after a move: it shows the next place once its weather is cached.
  const variables = { ...seattle.coords, lang: 'en-US' };
  // The variables must equal those of the sheet's own query, language included, or the sheet would
  // miss this cache entry and request a list that no longer exists.
  await client.query({ query: GetAlertsDocument, variables });
  act(() => device.set({ location: seattle }));
  // The device has moved, but the forecast still shows New Orleans, so the sheet does too.
  expect(currentDot()).toBe('Page 2 of 2');
  act(() => getWeatherLocation(device).get().showLocation(seattle));
  // Alert 2 is also in Seattle's list, at index 2, so the sheet follows it there instead of
  // keeping index 1.
  expect(currentDot()).toBe('Page 3 of 3');
});

describe.each([AlertListScreen, AlertDetailScreen])('closes by itself', (Screen) => {
  it('when its last alert has ended', async () => {
    let hasEnded = false;
    const endAll = ({ zarvoWeatherData: { alerts } }: any) => hasEnded && alerts && (alerts.active = []);
    const { client } = await open(Screen, {}, { change: endAll });
    expect(app.ownRouter.dismissAll).not.toHaveBeenCalled();
    hasEnded = true;
    await act(() => client.refetchQueries({ include: [GetAlertsDocument] }));
    expect(app.ownRouter.dismissAll).toHaveBeenCalledOnce();
  });

  it.each([
    ['a cached list', documents],
    ['nothing cached', []],
  ])('with %s, once the service answers that there are no alerts', async (_, cached) => {
    const { events } = recordEvents();
    // Starts with an empty card so that the cache is filled before answers are held back and the
    // sheet mounts.
    const { respond, respondWith, rerender } = await renderCard(<></>, { documents: cached, woeid: LONDON });
    const response = Promise.withResolvers<void>();
    respondWith((request) => response.promise.then(() => respond(request)));
    app.params = { woeid: String(LONDON) };
    rerender(sheet(Screen));
    // Lets effects and settled promises run, so a sheet that closed too early would be caught
    // below.
    await act(async () => {});
    // A cached list without alerts is not enough to close on; the service has to confirm it.
    expect(screen.getByRole('progressbar')).toBeTruthy();
    expect(app.ownRouter.dismissAll).not.toHaveBeenCalled();
    response.resolve();
    await waitFor(() => expect(app.ownRouter.dismissAll).toHaveBeenCalledOnce());
    expect(events).toEqual([]);
  });

  it.each([
    ['its request', () => new Response(null, { status: 500 })],
    [
      'the list in a response',
      () =>
        Response.json({
          data: { zarvoWeatherData: { __typename: 'ZarvoWeatherData', alerts: null } },
          errors: [{ message: 'broken', path: ['zarvoWeatherData', 'alerts'] }],
        }),
    ],
  ])('not when %s fails, but when a retry succeeds', async (_, fail) => {
    // Only the timers used for waiting are faked, and they also advance with real time, so
    // `waitFor` can still finish.
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'], shouldAdvanceTime: true });
    // Registered at once so that real timers return even when an assertion below fails.
    onTestFinished(() => void vi.useRealTimers());
    const { respond, respondWith, rerender } = await renderCard(<></>, { documents: [] });
    respondWith(fail);
    app.params = { woeid: String(LONDON) };
    rerender(sheet(Screen));
    await waitFor(() => expect(screen.queryByRole('progressbar')).toBeNull());
    expect(screen.getByRole('button', { name: 'Close' })).toBeTruthy();
    expect(app.ownRouter.dismissAll).not.toHaveBeenCalled();
    respondWith(respond);
    // Moves the clock far enough for the scheduled retry to be sent, now that answers succeed
    // again.
    await act(() => vi.advanceTimersByTimeAsync(15_000));
    await waitFor(() => expect(app.ownRouter.dismissAll).toHaveBeenCalledOnce());
  });

  it('only while no other sheet covers it', async () => {
    app.isOnTop = false;
    const { rerender } = await open(Screen, {}, { woeid: LONDON });
    await waitFor(() => expect(screen.queryByRole('progressbar')).toBeNull());
    expect(app.ownRouter.dismissAll).not.toHaveBeenCalled();
    app.isOnTop = true;
    // Changing the mock's value notifies nobody, so the screen has to render again to see that it
    // is on top.
    rerender(sheet(Screen));
    expect(app.ownRouter.dismissAll).toHaveBeenCalledOnce();
  });
});

it('has no back button and no page dots for a single alert', async () => {
  await open(AlertDetailScreen, {}, { woeid: SEATTLE });
  expect(screen.getByText('Seattle, Washington')).toBeTruthy();
  // Comparing the whole list of buttons proves that there is no back button under any label.
  expect(screen.getAllByRole('button').map((button) => button.getAttribute('aria-label'))).toEqual(['Close']);
  expect(screen.queryByRole('tab')).toBeNull();
});
