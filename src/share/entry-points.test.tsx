/*
 * Tests the hooks that start a share: route params for the preview, the alert's share button and
 * the screenshot trigger. Features, location, consent, pager and share sheet are mocked and read
 * their answers from one mutable `app` object, which each test adjusts. Requests go through a real
 * Apollo provider with a canned response, and timers are fake, so nothing proceeds until a test
 * advances them.
 */
import { ApolloProvider } from '@apollo/client/react';
import { act, renderHook } from '@testing-library/react';
import { logAlertShareTap, logNamedTap } from '@/analytics';
import { logHandledError } from '@/core/telemetry';
import { createTestClient, respondFrom } from '@/graphql/testing';
import '@/i18n/set-up';
import { shareLink } from '@packages/platform/share-sheet';
import { useShareRouteParams } from './share-route';
import { useAlertShare } from './use-alert-share';
import { useScreenshotShare } from './use-screenshot-share';

const allowed = {
  shareTheWeather: true,
  shareScreenshotTrigger: true,
  hasShareSheet: true,
  isForecastOnScreen: true,
  isLocating: false,
  isPromptOpen: false,
};
/**
 * Mock factories are hoisted above ordinary constants, so the state they read has to be hoisted as
 * well. It starts out empty and is filled before each test.
 */
const app = vi.hoisted(() => ({}) as typeof allowed);
const push = vi.hoisted(() => vi.fn());

vi.mock('expo-router', () => ({ router: { push }, default: { router: { push } } }));
vi.mock('@/analytics', () => ({ logAlertShareTap: vi.fn(), logNamedTap: vi.fn() }));
vi.mock('@/consent', () => ({ isConsentPromptOpen: () => app.isPromptOpen }));
vi.mock('@/core/features', () => ({ useFeatures: () => ({ ...app }) }));
vi.mock('@/core/location', () => ({ useLocation: () => ({ isLoading: app.isLocating }) }));
// Spying keeps the real functions running and only records their calls.
vi.mock('@/core/telemetry', { spy: true });
vi.mock('@/core/units', () => ({ useUnitsPreference: () => ({ resolvedUnitSystem: 'METRIC' }) }));
vi.mock('@/pager/forecast-on-screen', () => ({ useIsForecastOnScreen: () => app.isForecastOnScreen }));
vi.mock('@/pager/pager-controller', () => ({
  usePagerController: () => ({ currentQueryInput: { woeid: 7 } }),
}));
vi.mock('@packages/platform/share-sheet', () => ({
  isShareSheetAvailable: () => app.hasShareSheet,
  shareLink: vi.fn(),
}));

const oslo = { woeid: 7, name: 'Oslo', links: { zarvo: { url: 'https://site.test/oslo' } } };
const withLink = respondFrom({ zarvoWeatherData: { location: oslo } });
const withoutLink = respondFrom({ zarvoWeatherData: { location: { ...oslo, links: null } } });

beforeEach(() => {
  vi.useFakeTimers();
  vi.clearAllMocks();
  // Restores all six flags, so that a state set by one test does not leak into the next.
  Object.assign(app, allowed);
});
afterEach(() => void vi.useRealTimers());

/**
 * The async variant also lets pending promises settle between timers, and `act` applies the state
 * updates they cause.
 */
const advance = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));

async function mount<Result>(useHook: () => Result, respond = withLink) {
  const { client, requests } = createTestClient(respond);
  const view = renderHook(useHook, {
    wrapper: ({ children }) => <ApolloProvider client={client}>{children}</ApolloProvider>,
  });
  // Gives the response time to arrive, so tests see the settled result rather than the first
  // render.
  await advance(100);
  return { ...view, requests };
}

// The two booleans say whether params are expected by default and with `requireLink`. By default
// only a place known to have no link is refused; loading and failure still give params. With
// `requireLink`, the link must have been loaded.
it.each<[string, typeof withLink, boolean, boolean]>([
  ['has a link', withLink, true, true],
  ['has no link', withoutLink, false, false],
  ['is still loading', () => new Promise(() => {}), true, false],
  ['failed to load', () => new Response(null, { status: 400 }), true, false],
])('gives route params for a place that %s', async (_, respond, byDefault, withRequireLink) => {
  const input = { latitude: 59.9, longitude: 10.75 };
  const { result } = await mount(
    () => [useShareRouteParams(input), useShareRouteParams(input, { requireLink: true })],
    respond,
  );
  const params = { latitude: '59.9', longitude: '10.75' };
  expect(result.current).toEqual([byDefault ? params : null, withRequireLink ? params : null]);
});

// Each flag is switched off alone, so either one must be enough to stop both hooks and the
// request.
it.each([{ shareTheWeather: false }, { hasShareSheet: false }])(
  'offers nothing and sends no request with %o',
  async (state) => {
    Object.assign(app, state);
    const { result, requests } = await mount(() => [
      useShareRouteParams({ woeid: 7 }),
      useAlertShare(oslo, '42', 'severe-alert'),
    ]);
    expect(result.current).toEqual([null, null]);
    expect(requests).toEqual([]);
  },
);

it('an ignored screenshot does not use up the one opening of the preview', async () => {
  const { rerender } = await mount(() => {
    // As the page's header does.
    useShareRouteParams({ woeid: 7 });
    useScreenshotShare();
  });
  async function takeScreenshot(state: Partial<typeof allowed>) {
    // Starting from `allowed` each time means that exactly one condition is broken per screenshot.
    // The rerender is needed for the hooks to read the new flags.
    Object.assign(app, allowed, state);
    rerender();
    await advance(100);
    (phone as unknown as { takeScreenshot: () => void }).takeScreenshot();
  }

  await takeScreenshot({ isPromptOpen: true });
  await takeScreenshot({ isLocating: true });
  await takeScreenshot({ isForecastOnScreen: false });
  await takeScreenshot({ shareScreenshotTrigger: false });
  expect(push).not.toHaveBeenCalled();

  // Two valid screenshots follow the ignored ones, yet only one opening is expected: the first
  // uses it up.
  await takeScreenshot({});
  await takeScreenshot({});
  expect(push).toHaveBeenCalledExactlyOnceWith({
    pathname: '/share',
    params: { woeid: '7', entryPoint: 'screenshot' },
  });
});

it('reports a failed alert share under its id, and retries with a new one', async () => {
  const error = new Error('no activity');
  vi.mocked(shareLink)
    .mockRejectedValueOnce(error)
    .mockResolvedValue({ outcome: 'copied', destination: null });
  const { result } = await mount(() => useAlertShare(oslo, '42', 'severe-alert'));
  // The first press meets the rejection and the second the copied outcome. Advancing by 0 ms lets
  // each press finish before the next.
  for (let press = 0; press < 2; press++) {
    result.current!();
    await advance(0);
  }

  // The share id is the second argument of the tap log. Comparing it with the ids in the outcome
  // logs ties each outcome to its own press.
  const [firstId, secondId] = vi.mocked(logAlertShareTap).mock.calls.map(([, shareId]) => shareId);
  expect(secondId).not.toBe(firstId);
  expect(vi.mocked(logNamedTap).mock.calls.map(([, tap]) => tap.customParams)).toMatchObject([
    { zShareOutcome: 'failed', zShareId: firstId },
    { zShareOutcome: 'copied', zShareId: secondId },
  ]);
  expect(logHandledError).toHaveBeenCalledExactlyOnceWith(error, { feature: 'share', stage: 'sheet' });
});
