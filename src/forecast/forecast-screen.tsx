import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import {
  getLocationAnalyticsFields,
  getLocationDependencyKey,
  getLocationStatusFields,
  useScreenView,
} from '@/analytics';
import { useFeatures } from '@/core/features';
import { markLaunchCheckpoint } from '@/core/launch-checkpoints';
import { useLocation, useWeatherLocation } from '@/core/location';
import { useOnboarding } from '@/core/onboarding';
import { useSavedLocations } from '@/core/places';
import { useUnitsPreference } from '@/core/units';
import { GetLocationConditionDocument } from '@/graphql/documents';
import { cacheFirst } from '@/graphql/query-input';
import { useWeatherQuery } from '@/graphql/use-weather-query';
import { currentLocationPage } from '@/pager/forecast-pages';
import type { ForecastScreenState } from '@/pager/forecast-screen-state';
import { usePagerController } from '@/pager/pager-controller';
import { RenderBoundary } from '@/weather/render-boundary';
import { ZAPageType } from '@packages/analytics';
import { ForecastLocationHeader } from './forecast-header';
import { getPageCentroidCoordinates } from './forecast-layout';
import { LocationList } from './location-list';
import { NoCurrentLocationScreen } from './no-current-location-screen';
import { useForecastWeatherPrefetch } from './prefetch/forecast-prefetch';
import { useLocationChange } from './prefetch/use-location-change';

/** The height of the header below the status bar, until it has been measured. */
const EXPECTED_HEADER_HEIGHT = 70;

/** The page of a user without saved places, who waits for a position. */
const awaitedPages = [currentLocationPage];

type ForecastScreenProps = { privacyNoticeVisible?: boolean };

/** One page per place, or the no-location screen when there is none. */
export function ForecastScreen({ privacyNoticeVisible = false }: ForecastScreenProps) {
  const { state, pages, currentIndex, pagerRef, handlePageSelected } = usePagerController();
  const { savedLocations, reconcileLocations } = useSavedLocations();
  const { hasCurrentLocation } = useLocation();
  const { location } = useWeatherLocation();
  const { resolvedUnitSystem } = useUnitsPreference();
  const { clickthroughConditionsEnabled } = useFeatures();
  const { top } = useSafeAreaInsets();
  const [headerHeight, setHeaderHeight] = useState(top + EXPECTED_HEADER_HEIGHT);

  const { refreshing, refetch } = useForecastWeatherPrefetch({
    forecastPages: pages,
    location,
    savedLocations,
    currentPageIndex: currentIndex,
    unitSystem: resolvedUnitSystem,
    clickthroughConditionsEnabled,
    onLocationsReconciled: reconcileLocations,
  });
  useLocationChange({ unitSystem: resolvedUnitSystem, clickthroughConditionsEnabled });
  useForecastScreenView();
  const isBehindSplash = useIsBehindSplash(state);

  const pageCount = pages.length;
  useEffect(() => {
    if (state !== 'ready') return;
    markLaunchCheckpoint('first_visible_weather_rendered', {
      page_count: pageCount,
      has_current_location_page: hasCurrentLocation,
    });
  }, [state, pageCount, hasCurrentLocation]);

  if (isBehindSplash) return null;
  if (state === 'permissionDenied' || state === 'locationError') {
    return (
      <View style={styles.screen}>
        <NoCurrentLocationScreen />
      </View>
    );
  }

  const shownPages = state === 'loading' ? awaitedPages : pages;
  const page = shownPages[currentIndex];
  const isCurrentLocation = page?.type === 'current';
  const pageCoordinates = isCurrentLocation
    ? location?.coords
    : page && getPageCentroidCoordinates(page, savedLocations);
  return (
    <View style={styles.screen}>
      <RenderBoundary name="header">
        <ForecastLocationHeader
          privacyNoticeVisible={privacyNoticeVisible}
          pageWoeid={page?.woeid ?? null}
          pageCoordinates={pageCoordinates ?? null}
          isCurrentLocation={isCurrentLocation}
          fallbackLabel={savedLocations.find(({ woeid }) => woeid === page?.woeid)?.name}
          onHeightChange={setHeaderHeight}
        />
      </RenderBoundary>
      <LocationList
        forecastPages={shownPages}
        savedLocations={savedLocations}
        focusedPageIndex={currentIndex}
        pagerRef={pagerRef}
        onPageSelected={handlePageSelected}
        refreshing={refreshing}
        onRefresh={refetch}
        headerHeight={headerHeight}
      />
    </View>
  );
}

/** The launch splash stays until onboarding shows, or the first state other than "loading". */
function useIsBehindSplash(state: ForecastScreenState): boolean {
  const { completedInSession } = useOnboarding();
  const [isBehindSplash, setIsBehindSplash] = useState(state === 'loading' && !completedInSession);
  if (isBehindSplash && state !== 'loading') setIsBehindSplash(false);
  return isBehindSplash;
}

/** Logs a screen view for each page shown, once its place has loaded. */
function useForecastScreenView() {
  const { state, pages, currentIndex, currentQueryInput } = usePagerController();
  const page = pages[currentIndex];
  const { data, previousData, loading } = useWeatherQuery(
    GetLocationConditionDocument,
    cacheFirst(currentQueryInput),
  );
  const place = data?.zarvoWeatherData?.location;
  const shownPlace = place ?? previousData?.zarvoWeatherData?.location;

  useScreenView({
    name: 'forecast',
    pageType: ZAPageType.MINIHOME,
    pageTypeDetail: 'forecast',
    enabled: state === 'ready' && page !== undefined && !loading,
    key: `${page?.type}|${page?.woeid}|${getLocationDependencyKey(shownPlace)}`,
    params: {
      ...getLocationAnalyticsFields(place, page?.woeid),
      ...getLocationStatusFields(page?.type === 'current'),
    },
  });
}

const styles = StyleSheet.create({ screen: { flex: 1 } });
