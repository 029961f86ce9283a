import type { OperationVariables } from '@apollo/client';
import BottomSheet, { type BottomSheetProps } from '@gorhom/bottom-sheet';
import { useIsFocused } from 'expo-router';
import { type PropsWithChildren, use, useEffect, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { withSequence, withTiming } from 'react-native-reanimated';
import { scheduleOnUI } from 'react-native-worklets';
import { ModuleImpressionProvider, ModulePositionRoot } from '@/analytics';
import { useTransitionValue } from '@/core/use-transition-value';
import { GetDailyForecastDocument } from '@/graphql/documents';
import { useTranslation } from '@/i18n';
import { useLocationScreenWeatherQuery } from '@/pager/location-screen-context';
import { themes, useSideSafeArea, VStack } from '@packages/design-system';
import { PageActivityContext } from '../page/page-activity';
import { useHasRequestFailed } from '../prefetch/use-forecast-requests';
import { ForecastSheetSkeleton } from './forecast-sheet-skeleton';
import { PageVisibilityContext, SheetCards, type SheetPage } from './sheet-cards';
import { SheetGestureBridge, type SheetGestureBridgeProps } from './sheet-gesture-bridge';
import { getSheetState, SHEET_SNAP_SPRING, type SheetInternalRef } from './sheet-internals';
import { SheetScrollView } from './sheet-scroll-view';
import { useIsTodayAwaited } from './use-is-today-awaited';
import { useSheetDrag } from './use-sheet-drag';
import { WeatherSheetBackground } from './weather-sheet-background';

type WeatherSheetProps = Omit<SheetPage, 'data' | 'isTodayAwaited'> &
  SheetGestureBridgeProps & {
    /** BottomSheet writes the measured container into it. */
    containerLayoutState: NonNullable<BottomSheetProps['containerLayoutState']>;
  };

/** The sheet over the photo of a forecast page, with all cards of that page. */
export function WeatherSheet({
  snapPoints,
  containerLayoutState,
  animatedPosition,
  initialPosition,
  detentTops,
  internalRef,
  ...page
}: WeatherSheetProps) {
  const { t } = useTranslation();
  const { data, error, variables } = useLocationScreenWeatherQuery(GetDailyForecastDocument);
  // The alerts and the other cards must not wait for a daily forecast that is failing.
  const hasFailed = useHasRequestFailed(GetDailyForecastDocument, variables);
  const isMissing = !data && !error && !hasFailed;
  // The skeleton stays until the cards have rendered in a transition.
  const isLoading = useTransitionValue(isMissing) || isMissing;
  const sidePadding = useSideSafeArea();
  const isTwoColumn = page.layout === 'twoColumn';

  return (
    <BottomSheet
      snapPoints={snapPoints}
      containerLayoutState={containerLayoutState}
      animateOnMount={false}
      animationConfigs={SHEET_SNAP_SPRING}
      enableDynamicSizing={false}
      gestureEventsHandlersHook={useSheetDrag}
      activeOffsetY={[-10, 10]}
      failOffsetX={[-10, 10]}
      handleComponent={null}
      backgroundComponent={WeatherSheetBackground}
      style={styles.sheet}
      // By default BottomSheet announces itself as an adjustable "Bottom Sheet". The scroll view has the label.
      accessible={false}
      accessibilityRole={null}
      accessibilityLabel={null}
    >
      <SheetGestureBridge
        internalRef={internalRef}
        animatedPosition={animatedPosition}
        initialPosition={initialPosition}
        detentTops={detentTops}
        snapPoints={snapPoints}
      />
      <SheetActivity internalRef={internalRef} isLoading={isLoading}>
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
                <LoadedCards page={{ ...page, data }} variables={variables} />
              )}
            </VStack>
          </ModulePositionRoot>
        </SheetScrollView>
      </SheetActivity>
    </BottomSheet>
  );
}

type LoadedCardsProps = { page: Omit<SheetPage, 'isTodayAwaited'>; variables: OperationVariables };

/** Separate, so that a page change re-renders only this. */
function LoadedCards({ page, variables }: LoadedCardsProps) {
  const isTodayAwaited = useIsTodayAwaited(variables);
  return <SheetCards page={{ ...page, isTodayAwaited }} />;
}

type SheetActivityProps = PropsWithChildren<{ internalRef: SheetInternalRef; isLoading: boolean }>;

/** Provides the page's visibility to the cards and their impressions. */
function SheetActivity({ internalRef, isLoading, children }: SheetActivityProps) {
  const { isActivePage, isPagerSettled } = use(PageActivityContext);
  useActivationNudge(internalRef, isActivePage, isLoading);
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

/** True once the pager settles on the page, false as soon as the page is no longer active. */
function useIsVisible(isActivePage: boolean, isPagerSettled: boolean): boolean {
  const [isVisible, setIsVisible] = useState(false);
  const next = isActivePage && (isPagerSettled || isVisible);
  if (next !== isVisible) setIsVisible(next);
  return next;
}

const NUDGE = { distance: 0.5, duration: 16 };

/** Only a sheet within two points of a detent is nudged, so that a drag is not disturbed. */
function nudge(internalRef: SheetInternalRef) {
  'worklet';
  const state = getSheetState(internalRef);
  if (!state) return;
  const { animatedPosition, animatedAnimationState } = state.internals;
  // Cancelled from outside, an animation would still count as running, and BottomSheet would refuse to repeat it.
  if (animatedAnimationState.get().nextPosition !== undefined) return;
  const position = animatedPosition.get();
  const detent = state.detents.find((candidate) => Math.abs(position - candidate) < 2);
  if (detent === undefined) return;
  const { distance, duration } = NUDGE;
  animatedPosition.set(
    withSequence(withTiming(position + distance, { duration }), withTiming(detent, { duration })),
  );
}

/** Moves the sheet half a point and back to force a native layout, when its page becomes active or its data arrives. */
function useActivationNudge(internalRef: SheetInternalRef, isActivePage: boolean, isLoading: boolean) {
  const before = useRef({ isActivePage, isLoading });
  useEffect(() => {
    const { current: last } = before;
    before.current = { isActivePage, isLoading };
    const hasArrived = !last.isActivePage || (last.isLoading && !isLoading);
    if (!isActivePage || !hasArrived) return;
    const frame = requestAnimationFrame(() => scheduleOnUI(nudge, internalRef));
    return () => cancelAnimationFrame(frame);
  }, [internalRef, isActivePage, isLoading]);
}

const contentStyle = { paddingBottom: 100 };

const styles = StyleSheet.create({
  // The dark theme's radius in both themes, so that the sheet keeps its shape when the theme changes.
  sheet: { overflow: 'hidden', borderRadius: themes.dark.borderRadius.lg },
});
