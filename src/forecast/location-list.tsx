import { type RefObject, useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { View } from 'react-native';
import { StyleSheet } from 'react-native-unistyles';
import type { SavedLocation } from '@/core/places';
import type { ForecastPage } from '@/pager/forecast-pages';
import { runWhenIdle } from '@platform/idle';
import { PagerView, type PagerViewHandle } from '@platform/pager-view';
import { useWindow } from '@platform/window';
import { LocationScreen, type LocationScreenProps } from './page/location-screen';
import { LocationScreenShell } from './page/location-screen-shell';

type LocationListProps = Pick<LocationScreenProps, 'refreshing' | 'onRefresh' | 'headerHeight'> & {
  forecastPages: ForecastPage[];
  savedLocations: SavedLocation[];
  focusedPageIndex: number;
  pagerRef: RefObject<PagerViewHandle | null>;
  onPageSelected: (index: number) => void;
};

type PagerProps = LocationListProps & {
  /** The pages that stay complete wherever the pager is. */
  completeKeys: ReadonlySet<string>;
};

/** How far from the page in view a page is complete, and how far while the pager moves. */
const RESTING_RADIUS = 1;
const MOVING_RADIUS = 2;

const pagesAround = (pages: ForecastPage[], index: number): ForecastPage[] =>
  pages.slice(Math.max(0, index - MOVING_RADIUS), index + MOVING_RADIUS + 1);

/** The pages of the forecast, to be swiped. Those far from the page in view show their photo alone. */
export function LocationList(props: LocationListProps) {
  const { forecastPages, focusedPageIndex } = props;
  const { width, height } = useWindow();
  const [completeKeys, setCompleteKeys] = useState<ReadonlySet<string>>(new Set());

  useEffect(
    () =>
      runWhenIdle(() => {
        const keys = pagesAround(forecastPages, focusedPageIndex).map(({ key }) => key);
        setCompleteKeys((held) => (keys.every((key) => held.has(key)) ? held : new Set([...held, ...keys])));
      }),
    [forecastPages, focusedPageIndex],
  );

  return (
    // Unistyles does not update the native pager on a theme change, so the background sits on this view.
    <View style={styles.background}>
      {/* Everything on a page is measured for the window, so a new size remounts at the same page. */}
      <Pager key={`${Math.round(width)}x${Math.round(height)}`} {...props} completeKeys={completeKeys} />
    </View>
  );
}

function Pager({
  forecastPages,
  savedLocations,
  focusedPageIndex,
  pagerRef,
  onPageSelected,
  completeKeys,
  refreshing,
  onRefresh,
  headerHeight,
}: PagerProps) {
  const [isScrolling, setIsScrolling] = useState(false);
  const [hasScrolled, setHasScrolled] = useState(false);
  if (isScrolling && !hasScrolled) setHasScrolled(true);
  // The page in view is on screen before the others are built. Who turns it earlier finds it again.
  const isBeginning = completeKeys.size === 0 && !hasScrolled;
  const radius = isScrolling ? MOVING_RADIUS : isBeginning ? 0 : RESTING_RADIUS;
  const shownIndex = Math.max(0, Math.min(focusedPageIndex, forecastPages.length - 1));

  // Every turn brings another function, which must not draw all pages anew.
  const latestRefresh = useRef(onRefresh);
  useLayoutEffect(() => {
    latestRefresh.current = onRefresh;
  });
  const [refreshLatest] = useState(() => () => latestRefresh.current());

  const showCurrentPage = useEffectEvent(() => {
    pagerRef.current?.setPageWithoutAnimation(shownIndex);
    onPageSelected(shownIndex);
  });
  // A pager keeps its index when pages come and go. The current page may have moved, and another place may have
  // taken its index.
  useLayoutEffect(() => showCurrentPage(), [forecastPages]);

  return (
    <PagerView
      ref={pagerRef}
      nativeID="forecast-pager"
      initialPage={shownIndex}
      pageMargin={6}
      onPageSelected={onPageSelected}
      onScrollStateChange={(isIdle) => setIsScrolling(!isIdle)}
      style={styles.pager}
    >
      {forecastPages.map((page, index) => (
        <View key={page.key} collapsable={false} style={styles.page}>
          {Math.abs(index - focusedPageIndex) <= radius || completeKeys.has(page.key) ? (
            <LocationScreen
              page={page}
              savedLocations={savedLocations}
              isActivePage={index === focusedPageIndex}
              isPagerSettled={!isScrolling}
              refreshing={refreshing}
              onRefresh={refreshLatest}
              headerHeight={headerHeight}
            />
          ) : (
            !isBeginning && <LocationScreenShell page={page} savedLocations={savedLocations} />
          )}
        </View>
      ))}
    </PagerView>
  );
}

const styles = StyleSheet.create((theme) => ({
  background: { flex: 1, backgroundColor: theme.colors.background.secondary },
  pager: { flex: 1 },
  page: { flex: 1 },
}));
