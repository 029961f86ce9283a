import BottomSheet, { type BottomSheetProps } from '@gorhom/bottom-sheet';
import { useIsFocused } from 'expo-router';
import { type PropsWithChildren, use, useEffect, useRef, useState } from 'react';
import { type SharedValue, withSequence, withTiming } from 'react-native-reanimated';
import { StyleSheet } from 'react-native-unistyles';
import { scheduleOnUI } from 'react-native-worklets';
import { ModuleImpressionProvider, ModulePositionRoot } from '@/analytics';
import { GetDailyForecastDocument } from '@/graphql/documents';
import { useTranslation } from '@/i18n';
import { useLocationScreenWeatherQuery } from '@/pager/location-screen-context';
import { themes, useSideSafeArea, VStack } from '@design-system';
import { PageActivityContext } from '../page/page-activity';
import { useHasRequestFailed } from '../prefetch/failed-requests';
import { ForecastSheetSkeleton } from './forecast-sheet-skeleton';
import { PageVisibilityContext, SheetCards, type SheetPage } from './sheet-cards';
import { SheetGestureBridge } from './sheet-gesture-bridge';
import { getSheetState, SHEET_SNAP_SPRING, type SheetHandle } from './sheet-handle';
import { SheetScrollView } from './sheet-scroll-view';
import { useSheetDrag } from './use-sheet-drag';
import { WeatherSheetBackground } from './weather-sheet-background';

type WeatherSheetProps = Omit<SheetPage, 'data' | 'error'> & {
  /** The visible heights at which the sheet rests, the lower one first. */
  snapPoints: SharedValue<(number | string)[]>;
  /** The room for the sheet, which it measures itself. */
  container: NonNullable<BottomSheetProps['containerLayoutState']>;
  /** Kept at the distance from the top of the page to the top of the sheet. */
  position: SharedValue<number>;
  initialPosition: number;
  /** Filled with the means to move the sheet. */
  handle: SheetHandle;
};

/** The sheet over the photo of a forecast page, with all cards of that page. */
export function WeatherSheet({
  snapPoints,
  container,
  position,
  initialPosition,
  handle,
  ...page
}: WeatherSheetProps) {
  const { t } = useTranslation();
  const { data, error, variables } = useLocationScreenWeatherQuery(GetDailyForecastDocument);
  // The alerts and the other cards must not wait for a daily forecast that is failing.
  const hasFailed = useHasRequestFailed(GetDailyForecastDocument, variables);
  const isLoading = !data && !error && !hasFailed;
  const sidePadding = useSideSafeArea();
  const isTwoColumn = page.layout === 'twoColumn';

  return (
    <BottomSheet
      snapPoints={snapPoints}
      containerLayoutState={container}
      animatedPosition={position}
      animateOnMount={false}
      animationConfigs={SHEET_SNAP_SPRING}
      enableDynamicSizing={false}
      gestureEventsHandlersHook={useSheetDrag}
      activeOffsetY={[-10, 10]}
      failOffsetX={[-10, 10]}
      handleComponent={null}
      backgroundComponent={WeatherSheetBackground}
      style={styles.sheet}
      // Without these two, it would present itself as an adjustable "Bottom Sheet". Its content has a name.
      accessible={false}
      accessibilityRole={null}
      accessibilityLabel={null}
    >
      <SheetGestureBridge handle={handle} initialPosition={initialPosition} />
      <SheetActivity handle={handle} isLoading={isLoading}>
        <SheetScrollView
          testID="weather-sheet"
          accessibilityLabel={t('weatherSheet.scrollLabel')}
          accessibilityHint={t('weatherSheet.scrollHint')}
          contentContainerStyle={{ ...contentStyle, ...sidePadding }}
        >
          <ModulePositionRoot>
            <VStack
              gap="2.5"
              width="100%"
              spacing={isTwoColumn ? undefined : '2'}
              spacingHorizontal={isTwoColumn ? '4' : undefined}
              spacingTop={isTwoColumn ? '4' : undefined}
            >
              {isLoading ? (
                <ForecastSheetSkeleton layout={page.layout} />
              ) : (
                <SheetCards page={{ ...page, data, error }} />
              )}
            </VStack>
          </ModulePositionRoot>
        </SheetScrollView>
      </SheetActivity>
    </BottomSheet>
  );
}

type SheetActivityProps = PropsWithChildren<{ handle: SheetHandle; isLoading: boolean }>;

/** Tells the cards whether the user is looking at them. */
function SheetActivity({ handle, isLoading, children }: SheetActivityProps) {
  const { isActivePage, isPagerSettled } = use(PageActivityContext);
  useActivationNudge(handle, isActivePage, isLoading);
  return (
    <ModuleImpressionProvider
      armed={isActivePage && isPagerSettled && !isLoading}
      isActivePage={isActivePage}
      isRouteFocused={useIsFocused()}
    >
      <PageVisibilityContext value={useIsVisible(isActivePage, isPagerSettled)}>
        {children}
      </PageVisibilityContext>
    </ModuleImpressionProvider>
  );
}

/** A page becomes visible when the pager comes to rest on it, and stops being so as soon as it is left. */
function useIsVisible(isActivePage: boolean, isPagerSettled: boolean): boolean {
  const [isVisible, setIsVisible] = useState(false);
  const next = isActivePage && (isPagerSettled || isVisible);
  if (next !== isVisible) setIsVisible(next);
  return next;
}

const NUDGE = { distance: 0.5, duration: 16 };

/** Only a resting sheet is nudged: one that stands on a detent, or has less than two points to go. */
function nudge(handle: SheetHandle) {
  'worklet';
  const state = getSheetState(handle);
  if (!state) return;
  const { animatedPosition } = state.sheet;
  const position = animatedPosition.get();
  const detent = state.detents.find((place) => Math.abs(position - place) < 2);
  if (detent === undefined) return;
  const { distance, duration } = NUDGE;
  animatedPosition.set(
    withSequence(withTiming(position + distance, { duration }), withTiming(detent, { duration })),
  );
}

/** Has the phone lay the sheet out anew when its page comes to the front or its content arrives. */
function useActivationNudge(handle: SheetHandle, isActivePage: boolean, isLoading: boolean) {
  const before = useRef({ isActivePage, isLoading });
  useEffect(() => {
    const { current: last } = before;
    before.current = { isActivePage, isLoading };
    const hasArrived = !last.isActivePage || (last.isLoading && !isLoading);
    if (!isActivePage || !hasArrived) return;
    const frame = requestAnimationFrame(() => scheduleOnUI(nudge, handle));
    return () => cancelAnimationFrame(frame);
  }, [handle, isActivePage, isLoading]);
}

const contentStyle = { paddingBottom: 100 };

const styles = StyleSheet.create(() => ({
  // The dark theme's corner in both themes, so that the sheet keeps its shape when they change.
  sheet: { overflow: 'hidden', borderRadius: themes.dark.borderRadius.lg },
}));
