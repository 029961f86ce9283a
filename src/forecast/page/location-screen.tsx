import { memo, use, useEffect } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';
import Animated, {
  Extrapolation,
  interpolate,
  type SharedValue,
  useAnimatedStyle,
  useDerivedValue,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import type { SavedLocation } from '@/core/places';
import { useTransitionValue } from '@/core/use-transition-value';
import { useTranslation } from '@/i18n';
import type { ForecastPage } from '@/pager/forecast-pages';
import { LocationScreenProvider, useLocationScreen } from '@/pager/location-screen-context';
import { RenderBoundary } from '@/weather/render-boundary';
import { SkeletonVisibility, useSideSafeArea, useTheme } from '@packages/design-system';
import { useWindow } from '@packages/platform/window';
import {
  getForecastLayout,
  getImageHeights,
  getPageCentroidCoordinates,
  getSheetSnapPoint,
  getSheetTops,
} from '../forecast-layout';
import type { SheetInternals } from '../weather-sheet/sheet-internals';
import { WeatherSheet } from '../weather-sheet/weather-sheet';
import { WeatherSheetBackground } from '../weather-sheet/weather-sheet-background';
import { CoverPhoto } from './cover-photo';
import { CurrentConditionsOverlay } from './current-conditions';
import { type PageActivity, PageActivityContext } from './page-activity';
import { REFRESH_INDICATOR_SIZE, SheetDragContext, useForecastPullToRefresh } from './pull-to-refresh';

export type LocationScreenProps = PageActivity & {
  page: ForecastPage;
  savedLocations: SavedLocation[];
  /** Whether a pull refresh is running: one flag for the whole screen. */
  refreshing: boolean;
  onRefresh: () => Promise<void>;
  /** The height of the header that lies over the top of the page. */
  headerHeight: number;
};

/** Between the conditions overlay and the sheet's top edge. */
const OVERLAY_GAP = 10;
/** The empty space at the bottom of the header. */
const HEADER_CLEARANCE = 24;
/** The conditions fade out over this many points of the sheet's travel. */
const CONDITIONS_FADE = 90;
const PAGE_OVERLAY_FADE_MS = 200;

/** A page of the forecast: the photo of its place, the conditions on it, and the sheet with the cards. */
export const LocationScreen = memo(function LocationScreen({
  page,
  savedLocations,
  isActivePage,
  isPagerSettled,
  refreshing,
  onRefresh,
  headerHeight,
}: LocationScreenProps) {
  // The active page renders its conditions first and mounts the sheet in a transition. Other pages mount whole.
  const hasSheet = useTransitionValue(true, !isActivePage);
  return (
    <LocationScreenProvider
      page={page}
      centroidCoordinates={getPageCentroidCoordinates(page, savedLocations)}
    >
      <PageActivityContext value={{ isActivePage, isPagerSettled }}>
        <SkeletonVisibility isInView={isActivePage}>
          <ForecastLayoutShell
            page={page}
            savedLocations={savedLocations}
            refreshing={refreshing}
            onRefresh={onRefresh}
            headerHeight={headerHeight}
            hasSheet={hasSheet}
          />
        </SkeletonVisibility>
      </PageActivityContext>
    </LocationScreenProvider>
  );
});

function ForecastLayoutShell({
  page,
  savedLocations,
  refreshing,
  onRefresh,
  headerHeight,
  hasSheet,
}: Omit<LocationScreenProps, keyof PageActivity> & { hasSheet: boolean }) {
  const { t } = useTranslation();
  const { width, height } = useWindow();
  const theme = useTheme();
  const sidePadding = useSideSafeArea();
  const { pageCoordinates } = useLocationScreen();
  const layout = getForecastLayout(width);
  const imageHeights = getImageHeights(width, height);
  const { maxImageHeight, minImageHeight } = imageHeights;
  const { snapTop0, snapTop1, snapTop2 } = getSheetTops(imageHeights, headerHeight);

  // The sheet keeps `containerLayoutState`, `sheetPosition` and `snapPoints` up to date.
  const containerLayoutState = useSharedValue({ height, offset: { top: 0, bottom: 0, left: 0, right: 0 } });
  const initialPosition = Math.min(snapTop0, height - 1);
  const sheetPosition = useSharedValue(initialPosition);
  const detentTops = [snapTop0, snapTop2];
  const snapPoints = useSharedValue<(number | string)[]>(
    detentTops.map((top) => getSheetSnapPoint(height, top)),
  );
  const sheetInternalRef = useSharedValue<SheetInternals | null>(null);
  const lockupHeight = useSharedValue(0);

  const restingPosition = useDerivedValue(
    () => containerLayoutState.get().height - getSheetSnapPoint(containerLayoutState.get().height, snapTop0),
  );
  const photoProgress = useDerivedValue(() =>
    interpolate(sheetPosition.get(), [snapTop1, snapTop0], [1, 0], Extrapolation.CLAMP),
  );

  const { panGesture, sheetDrag, photoParallaxStyle, refreshIndicatorStyle, indicatorActive } =
    useForecastPullToRefresh({
      sheetInternalRef,
      sheetPosition,
      restingPosition,
      refreshing,
      onRefresh,
      photoProgress,
      maxImageHeight,
      minImageHeight,
    });

  const conditionsOpacity = useDerivedValue(() => {
    const overlapEnd = Math.max(snapTop2 + 120, headerHeight + lockupHeight.get() + 4);
    // On a low window the sheet rests so close to the header, and the conditions must show then.
    const fadeEnd = Math.min(overlapEnd, snapTop0);
    const fadeStart = Math.min(Math.max(fadeEnd - CONDITIONS_FADE, snapTop2), fadeEnd - 1);
    return interpolate(sheetPosition.get(), [fadeStart, fadeEnd], [0, 1], Extrapolation.CLAMP);
  });
  const selectionOpacity = useSharedValue(0);
  const overlayStyle = useAnimatedStyle(() => ({
    opacity: conditionsOpacity.get(),
    transform: [{ translateY: sheetPosition.get() - containerLayoutState.get().height - OVERLAY_GAP }],
  }));
  const scrimOpacityStyle = useAnimatedStyle(() => ({ opacity: conditionsOpacity.get() }));
  const scrimTransformStyle = useAnimatedStyle(() => ({
    transform: [{ translateY: photoProgress.get() * (minImageHeight - maxImageHeight) }],
  }));
  const sheetGroundStyle = useAnimatedStyle(() => ({ transform: [{ translateY: sheetPosition.get() }] }));
  const attributionStyle = useAnimatedStyle(() => ({
    opacity: selectionOpacity.get() * (1 - photoProgress.get()),
  }));

  return (
    <View testID={`forecast-layout-${layout}`} style={styles.page}>
      <SelectionFade opacity={selectionOpacity} />
      <Animated.View style={[styles.overlay, overlayStyle]}>
        <View style={sidePadding} onLayout={({ nativeEvent }) => lockupHeight.set(nativeEvent.layout.height)}>
          <RenderBoundary name="currentConditions">
            <CurrentConditionsOverlay
              maxHeight={snapTop0 - OVERLAY_GAP - (headerHeight - HEADER_CLEARANCE)}
            />
          </RenderBoundary>
        </View>
      </Animated.View>
      <GestureDetector gesture={panGesture}>
        <View style={[styles.photo, { height: maxImageHeight }]}>
          <CoverPhoto
            fetchPolicy="cache-first"
            maxImageHeight={maxImageHeight}
            imageTransformStyle={photoParallaxStyle}
            scrimOpacityStyle={scrimOpacityStyle}
            scrimTransformStyle={scrimTransformStyle}
            attributionAnimatedStyle={attributionStyle}
          />
        </View>
      </GestureDetector>
      <Animated.View style={[styles.sheetGround, sheetGroundStyle]}>
        <WeatherSheetBackground style={StyleSheet.absoluteFill} />
      </Animated.View>
      <SheetDragContext value={sheetDrag}>
        {hasSheet && (
          <WeatherSheet
            layout={layout}
            pageKey={page.key}
            detentTops={detentTops}
            snapPoints={snapPoints}
            containerLayoutState={containerLayoutState}
            animatedPosition={sheetPosition}
            initialPosition={initialPosition}
            internalRef={sheetInternalRef}
            coordinates={pageCoordinates}
            geocodeQuery={savedLocations.find(({ woeid }) => woeid === page.woeid)?.displayName}
            showUserLocation={page.type === 'current'}
          />
        )}
      </SheetDragContext>
      <Animated.View style={[styles.refreshIndicator, refreshIndicatorStyle]}>
        <ActivityIndicator
          size="small"
          color={theme.colors.foreground['always/white']}
          animating={indicatorActive}
          aria-label={t('forecast.loadingWeather')}
          aria-hidden={!indicatorActive}
        />
      </Animated.View>
    </View>
  );
}

/**
 * Animates `opacity` to 1 on the active page and to 0 on others. Separate, so that a page change re-renders only
 * this.
 */
function SelectionFade({ opacity }: { opacity: SharedValue<number> }) {
  const { isActivePage } = use(PageActivityContext);
  useEffect(
    () => opacity.set(withTiming(isActivePage ? 1 : 0, { duration: PAGE_OVERLAY_FADE_MS })),
    [opacity, isActivePage],
  );
  return null;
}

const styles = StyleSheet.create({
  page: { flex: 1, overflow: 'hidden' },
  overlay: { position: 'absolute', bottom: 0, left: 0, right: 0, zIndex: 1, pointerEvents: 'none' },
  photo: { position: 'absolute', top: 0, left: 0, right: 0 },
  // Stands in for the sheet until BottomSheet has positioned itself, some frames after it mounts.
  sheetGround: { position: 'absolute', top: 0, left: 0, right: 0, height: '100%', pointerEvents: 'none' },
  refreshIndicator: {
    position: 'absolute',
    top: 0,
    alignSelf: 'center',
    zIndex: 100,
    pointerEvents: 'none',
    width: REFRESH_INDICATOR_SIZE,
    height: REFRESH_INDICATOR_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: REFRESH_INDICATOR_SIZE / 2,
    backgroundColor: 'rgba(0, 0, 0, 0.4)',
  },
});
