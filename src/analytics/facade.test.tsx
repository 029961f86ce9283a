/*
 * Checks what finally reaches Firebase, as recorded in the fake phone's log, when the analytics
 * functions are called. Calls pass either through `ZAnalytics`, wired to the Firebase logger
 * before each test, or directly to the platform module. The active position resolver is shared
 * module state, so the tests that install one also dispose of it; otherwise later tests would see
 * other positions. Further tests cover the reporting of failures, the ranking of modules by layout
 * and the fields of the tap loggers.
 */
import { getAppliedDisplayPreference } from '@/core/appearance';
import { ZAnalytics } from '@packages/analytics';
import {
  logCustomEvent,
  logDirectEvent,
  logModuleImpression,
  logNamedTap,
  logScreenView,
  logTap,
} from './facade';
import { rankModules, setActiveModulePositions } from './module-positions';
import { createZAnalyticsFirebaseLogger } from './start-up';
import {
  logAlertShareTap,
  logConditionChartOptionTap,
  logConditionCloseTap,
  logConditionDayTap,
  logConditionMenuOpenTap,
  logConditionMenuSelectTap,
  logDisplayAnnouncementSaveTap,
  logLocationAccessTap,
  logLocationNotificationTap,
  logNotificationEnabledTap,
  logThemeTap,
  logTimePickerCancel,
  logTimePickerConfirm,
} from './tap-loggers';

// With no applied preference the theme falls back to the rendered 'light', so the default `zTheme`
// is known.
vi.mock('@/core/appearance', () => ({
  getAppliedDisplayPreference: vi.fn<() => string | undefined>(),
  getRenderedThemeName: () => 'light',
}));

const tap = {
  eventDescription: 'details_tap',
  moduleName: 'pollen',
  linkElement: 'button',
  linkText: 'more',
};
/**
 * What `tap` becomes; position, link position and theme are left out because they vary between
 * tests.
 */
const tapFields = {
  zEventDescription: 'details_tap',
  zModuleName: 'pollen',
  zLinkElement: 'button',
  zLinkText: 'more',
  zClickCount: 1,
};

/** Drains the events logged to Firebase since the last call. */
const takeEvents = () =>
  phone!.log
    .splice(0)
    .filter(({ call }) => call === 'logEvent')
    .map(({ detail }) => detail);

beforeEach(() => {
  ZAnalytics.setLogger(createZAnalyticsFirebaseLogger());
  vi.mocked(getAppliedDisplayPreference).mockReturnValue(undefined);
  phone!.log.length = 0;
});

it('adds position and theme to a tap; custom parameters override these but not the named fields', () => {
  // No resolver is active yet, so the position falls back to 1; the second tap gets 4 from the
  // resolver.
  logTap(tap);
  const dispose = setActiveModulePositions((name) => (name === 'pollen' ? 4 : undefined));
  vi.mocked(getAppliedDisplayPreference).mockReturnValue('system');
  // `zLinkPosition` replaces the default 1, while `zModuleName` loses to the descriptor's own
  // 'pollen'.
  logTap({ ...tap, linkID: 'l1', customParams: { zLinkPosition: 3, zModuleName: 'other' } });
  dispose();

  expect(takeEvents()).toEqual([
    { name: 'tap', params: { ...tapFields, zModulePosition: 1, zLinkPosition: 1, zTheme: 'light' } },
    {
      name: 'tap',
      params: { ...tapFields, zLinkID: 'l1', zModulePosition: 4, zLinkPosition: 3, zTheme: 'automatic' },
    },
  ]);
});

it('the other events carry their own defaults', () => {
  // The same override as in the test above wins here, since a named tap spreads custom parameters
  // last.
  logNamedTap('share_menu_tap', { ...tap, customParams: { zModuleName: 'other' } });
  logCustomEvent({ zWidgetCount: 2 });
  logScreenView({ pageScreenViewName: 'radar', pageType: 'utility' });
  logModuleImpression({ eventDescription: 'module_impression', moduleName: 'pollen' });

  const defaults = { zModulePosition: 1, zLinkPosition: 1, zTheme: 'light' };
  // The custom event gets no defaults, the screen view the theme alone, and the impression the
  // position alone.
  expect(takeEvents()).toEqual([
    { name: 'share_menu_tap', params: { ...tapFields, ...defaults, zModuleName: 'other' } },
    { name: 'custom', params: { zWidgetCount: 2 } },
    { name: 'screen_view', params: { zPageType: 'utility', screen_name: 'radar', zTheme: 'light' } },
    {
      name: 'impression',
      params: {
        zEventDescription: 'module_impression',
        zModuleName: 'pollen',
        zImpressionCount: 1,
        zModulePosition: 1,
      },
    },
  ]);
});

it('logs a direct event under its own name, in a later task', async () => {
  const dispose = setActiveModulePositions(() => 2);
  logDirectEvent('module_impression', { zModuleName: 'widget_promo' }, 'widget-promo');
  logDirectEvent('tap', { zModuleName: 'widget_promo', zLinkPosition: 2 }, 'widget-promo');
  // Disposed before the events go out; they still carry position 2 because the defaults are
  // computed before the wait.
  dispose();
  expect(takeEvents()).toEqual([]);
  await vi.waitFor(() => expect(phone!.log).toHaveLength(2));
  expect(takeEvents()).toEqual([
    { name: 'module_impression', params: { zModulePosition: 2, zModuleName: 'widget_promo' } },
    {
      name: 'tap',
      params: { zModulePosition: 2, zLinkPosition: 2, zTheme: 'light', zModuleName: 'widget_promo' },
    },
  ]);
});

it('a failure never reaches the caller, and is reported', async () => {
  // The throw happens while the position is looked up, so neither event is created and the log
  // holds just two reports.
  const dispose = setActiveModulePositions(() => {
    throw new Error('no layout');
  });
  logTap(tap);
  // `logTap` catches synchronously, whereas here the exception becomes a rejected promise, so its
  // report comes second.
  logDirectEvent('tap', { zModuleName: 'pollen' }, 'widget-promo');
  dispose();
  await vi.waitFor(() => expect(phone!.log).toHaveLength(2));
  expect(phone!.log.map(({ detail }) => detail)).toEqual([
    { message: 'no layout', attributes: { feature: 'zanalytics', stage: 'logTap' } },
    { message: 'no layout', attributes: { feature: 'widget-promo', stage: 'analytics' } },
  ]);
});

it('ranks modules by rounded vertical offset, then by horizontal offset', () => {
  // The offsets 99.6 and 100.4 both round to 100, so 'left' and 'right' share a row and x decides:
  // 0 before 200. Comparing raw values would put 'right' first.
  const layouts = new Map([
    ['below', { x: 0, y: 300 }],
    ['right', { x: 200, y: 99.6 }],
    ['left', { x: 0, y: 100.4 }],
  ]);
  // Spreading the map also checks its order, not just the ranks.
  expect([...rankModules(layouts)]).toEqual([
    ['left', 1],
    ['right', 2],
    ['below', 3],
  ]);
});

it('disposing of a replaced resolver leaves the newer one active', () => {
  const disposeFirst = setActiveModulePositions(() => 1);
  const disposeSecond = setActiveModulePositions(() => 5);
  // The first resolver is no longer the active one, so its disposal must change nothing and the
  // tap still gets 5.
  disposeFirst();
  logTap(tap);
  disposeSecond();
  expect(takeEvents()).toMatchObject([{ params: { zModulePosition: 5 } }]);
});

// Each row gives a title, the call and the fields that matter; further fields are ignored.
// Condition and option names turn from camel case into hyphens: `uvIndex` closes as
// 'uv-index-close', and wind with `milesPerHour` gives 'wind-miles-per-hour'. In the theme rows
// the expected value differs from the 'light' fallback, which proves that it comes from the
// argument.
it.each<[string, () => void, Record<string, string>]>([
  [
    'the chosen theme, not the applied one',
    () => logThemeTap('display_settings', 'system'),
    { zLinkText: 'automatic', zTheme: 'automatic' },
  ],
  [
    'the theme saved on the announcement card',
    () => logDisplayAnnouncementSaveTap('dark'),
    { zEventDescription: 'display_tap', zModuleName: 'display_announcement', zTheme: 'dark' },
  ],
  [
    'a switch that was turned off',
    () => logNotificationEnabledTap('daily_notifications', false),
    { zModuleName: 'daily_notifications', zLinkText: 'off' },
  ],
  ['a cancelled time', logTimePickerCancel, { zLinkElement: 'close', zLinkText: 'cancel' }],
  [
    'a chosen time',
    () => logTimePickerConfirm('08:15'),
    { zEventDescription: 'time_picker_confirm_tap', zModuleName: 'daily_notifications', zLinkText: '08:15' },
  ],
  [
    'a place that gets notifications',
    () => logLocationNotificationTap('severe_notifications', 'location', 'Oslo'),
    { zModuleName: 'severe_notifications', zLinkElement: 'location', zLinkText: 'Oslo' },
  ],
  [
    'the link to the location settings',
    () => logLocationAccessTap('daily_notifications', 'settings'),
    { zEventDescription: 'location_access_tap', zLinkElement: 'location', zLinkText: 'settings' },
  ],
  [
    'an alert that is shared',
    () => logAlertShareTap('red-alert', 'share-1'),
    { zModuleName: 'alert', zLinkText: 'red-alert', zShareId: 'share-1' },
  ],
  ['a closed condition', () => logConditionCloseTap('uvIndex'), { zLinkText: 'uv-index-close' }],
  [
    'an option of a chart',
    () => logConditionChartOptionTap('wind', 'milesPerHour'),
    { zModuleName: 'condition_details', zLinkElement: 'setting', zLinkText: 'wind-miles-per-hour' },
  ],
  [
    'the menu of conditions',
    () => logConditionMenuOpenTap('uvIndex'),
    { zEventDescription: 'condition_menu_tap', zLinkElement: 'menu', zLinkText: 'uv-index' },
  ],
  [
    'a condition picked from that menu',
    () => logConditionMenuSelectTap('airQuality'),
    { zEventDescription: 'condition_menu_select_tap', zLinkText: 'air-quality' },
  ],
  [
    'a day of a condition',
    () => logConditionDayTap('airQuality', 'tomorrow'),
    { zLinkText: 'air-quality-tomorrow' },
  ],
])('%s', (_, logIt, params) => {
  logIt();
  // The array must match in length, so a second event would fail the row.
  expect(takeEvents()).toMatchObject([{ name: 'tap', params }]);
});
