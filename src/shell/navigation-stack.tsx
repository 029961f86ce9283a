import { type NativeStackNavigationOptions, Stack, useNavigationContainerRef } from 'expo-router';
import { useEffect } from 'react';
import { useComScore, useConsentTrapCheck } from '@/consent';
import { markLaunchCheckpoint } from '@/core/launch-checkpoints';
import { FirstRequests } from '@/forecast/prefetch/first-requests';
import { useSharedAlertDetail } from '@/links/apply/alert-links';
import { registerNavigationContainerRef } from '@/links/apply/navigation-ref';
import { useDeepLinkSideEffects } from '@/links/apply/use-deep-link-side-effects';
import { useIncomingLinks } from '@/links/use-incoming-links';
import { PagerControllerProvider } from '@/pager/pager-controller';
import { useScreenshotShare } from '@/share';
import {
  useWidgetCountReporting,
  useWidgetLocationGrantWatcher,
  useWidgetLocationPrimingTrigger,
  useWidgetSync,
} from '@/widgets';
import { breakpoints, useTheme } from '@packages/design-system';
import { NavigationTracker } from '@packages/platform/observability';
import { preloadRoutes } from '@packages/platform/route-preload';
import { asSheet, fullScreen, sheetLayout } from '@packages/platform/sheet-presentation';
import { useWindow } from '@packages/platform/window';
import { FailedRoute } from './failed-route';
import { useLanguageChangeDetection } from './language-change';
import { FailedRouteView } from './retryable-routes';

const modal = { presentation: 'modal', animation: 'slide_from_bottom' } as const;
const fullHeight = { sheetAllowedDetents: [1] };
const heightOfContent = { sheetAllowedDetents: 'fitToContents' } as const;
const formSheet = { presentation: 'formSheet', ...heightOfContent } as const;

type Sheet = {
  name: string;
  background: 'elevation-0' | 'elevation-1';
  options: NativeStackNavigationOptions;
};

/** Routes that are not declared in this file are plain stack screens. */
const sheets = (isWide: boolean): Sheet[] => [
  { name: 'places', background: 'elevation-0', options: modal },
  { name: 'alert-list', background: 'elevation-0', options: formSheet },
  { name: 'alert-detail', background: 'elevation-1', options: modal },
  { name: 'brand-partnership', background: 'elevation-0', options: formSheet },
  { name: 'widget-location', background: 'elevation-1', options: formSheet },
  { name: 'preferences', background: 'elevation-0', options: { ...modal, ...fullHeight } },
  { name: 'condition-details', background: 'elevation-0', options: { ...modal, ...fullHeight } },
  {
    name: 'share',
    background: 'elevation-1',
    options: { ...modal, ...(isWide ? fullHeight : heightOfContent) },
  },
];

/** The hooks that work behind the screens. A component of their own, so that their state never re-renders the navigator. */
function RootHooks() {
  useConsentTrapCheck();
  useComScore();
  useWidgetSync();
  useWidgetCountReporting();
  useWidgetLocationPrimingTrigger();
  useWidgetLocationGrantWatcher();
  useLanguageChangeDetection();
  useSharedAlertDetail();
  useIncomingLinks();
  return null;
}

/** The background hooks that need the pager controller, which `NavigationStack` itself provides. */
function ForecastPagerSideEffects() {
  useDeepLinkSideEffects();
  useScreenshotShare();
  return null;
}

export function NavigationStack() {
  const theme = useTheme();
  const isWide = useWindow().width >= breakpoints.md;
  const navigation = useNavigationContainerRef();

  // Never withdrawn: the router has one reference for all React roots, and points it at the newest.
  useEffect(() => registerNavigationContainerRef(navigation), [navigation]);
  useEffect(() => markLaunchCheckpoint('providers_mounted'), []);

  return (
    <PagerControllerProvider>
      <FirstRequests onQuiet={preloadRoutes} />
      <ForecastPagerSideEffects />
      <FailedRouteView value={FailedRoute}>
        <NavigationTracker reference={navigation}>
          <Stack screenOptions={{ headerShown: false }} screenLayout={sheetLayout}>
            {sheets(isWide).map(({ name, background, options }) => {
              const backgroundColor = theme.colors.background[background];
              const colors = { headerStyle: { backgroundColor }, contentStyle: { backgroundColor } };
              return (
                <Stack.Screen
                  key={name}
                  name={name}
                  // On a slow phone a second tap can arrive before the screen does, and would push it twice.
                  dangerouslySingular
                  options={asSheet({ ...options, ...colors, sheetGrabberVisible: true })}
                />
              );
            })}
            <Stack.Screen
              name="radar"
              dangerouslySingular
              options={{
                presentation: fullScreen,
                animation: 'fade',
                headerShown: false,
                contentStyle: { backgroundColor: theme.colors.background.primary },
              }}
            />
          </Stack>
        </NavigationTracker>
      </FailedRouteView>
      {/* Last, so that the navigator and the link subscribers are mounted when these effects run. */}
      <RootHooks />
    </PagerControllerProvider>
  );
}
