import {
  type RefObject,
  startTransition,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { View } from 'react-native';
import type { SavedLocation } from '@/core/places';
import type { ForecastPage } from '@/pager/forecast-pages';
import { createStyles } from '@packages/design-system';
import { runWhenIdle } from '@packages/platform/idle';
import { PagerView, type PagerViewHandle } from '@packages/platform/pager-view';
import { useWindow } from '@packages/platform/window';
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
  /** Pages that have been near the focused page. They stay fully mounted until they are far from it. */
  nearFocusKeys: ReadonlySet<string>;
};

/** Pages within this distance of the focused page are fully mounted. */
const RESTING_RADIUS = 1;
const SCROLLING_RADIUS = 2;
/** Farther pages are empty: a photo takes about six megabytes of memory, on screen or not. */
const PHOTO_RADIUS = 5;

const keysAround = (pages: ForecastPage[], index: number, radius: number): string[] =>
  pages.slice(Math.max(0, index - radius), index + radius + 1).map(({ key }) => key);

/** The location pager. Pages that the next swipe cannot reach show only their photo, and far ones nothing. */
export function LocationList(props: LocationListProps) {
  const styles = useStyles();
  const { forecastPages, focusedPageIndex } = props;
  const { width, height } = useWindow();
  const [nearFocusKeys, setNearFocusKeys] = useState<ReadonlySet<string>>(new Set());

  useEffect(() => {
    const near = keysAround(forecastPages, focusedPageIndex, SCROLLING_RADIUS);
    const keys = keysAround(forecastPages, focusedPageIndex, PHOTO_RADIUS).filter(
      (key) => near.includes(key) || nearFocusKeys.has(key),
    );
    if (keys.length === nearFocusKeys.size && keys.every((key) => nearFocusKeys.has(key))) return;
    return runWhenIdle(() => startTransition(() => setNearFocusKeys(new Set(keys))));
  }, [forecastPages, focusedPageIndex, nearFocusKeys]);

  return (
    <View style={styles.background}>
      {/* Pages are laid out for the window size, so a new size remounts the pager at the same page. */}
      <Pager key={`${Math.round(width)}x${Math.round(height)}`} {...props} nearFocusKeys={nearFocusKeys} />
    </View>
  );
}

function Pager({
  forecastPages,
  savedLocations,
  focusedPageIndex,
  pagerRef,
  onPageSelected,
  nearFocusKeys,
  refreshing,
  onRefresh,
  headerHeight,
}: PagerProps) {
  const styles = useStyles();
  const [isScrolling, setIsScrolling] = useState(false);
  const [hasScrolled, setHasScrolled] = useState(false);
  if (isScrolling && !hasScrolled) setHasScrolled(true);
  // The focused page renders first and its neighbours in idle time. A swipe before then mounts them at once.
  const isStarting = nearFocusKeys.size === 0 && !hasScrolled;
  const radius = isScrolling ? SCROLLING_RADIUS : isStarting ? 0 : RESTING_RADIUS;
  const pageIndex = Math.max(0, Math.min(focusedPageIndex, forecastPages.length - 1));

  // `onRefresh` changes with every page change. A stable wrapper keeps the memoized pages from re-rendering.
  const latestRefresh = useRef(onRefresh);
  useLayoutEffect(() => {
    latestRefresh.current = onRefresh;
  });
  const [refreshLatest] = useState(() => () => latestRefresh.current());

  const showCurrentPage = useEffectEvent(() => {
    pagerRef.current?.setPageWithoutAnimation(pageIndex);
    onPageSelected(pageIndex);
  });
  // PagerView keeps its index when pages are added or removed, but the current page may have moved, or another place
  // may have taken its index.
  useLayoutEffect(() => showCurrentPage(), [forecastPages]);

  return (
    <PagerView
      ref={pagerRef}
      nativeID="forecast-pager"
      initialPage={pageIndex}
      pageMargin={6}
      onPageSelected={onPageSelected}
      onScrollStateChange={(isIdle) => setIsScrolling(!isIdle)}
      style={styles.pager}
    >
      {forecastPages.map((page, index) => (
        <View key={page.key} collapsable={false} style={styles.page}>
          {Math.abs(index - focusedPageIndex) <= radius || nearFocusKeys.has(page.key) ? (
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
            !isStarting &&
            Math.abs(index - focusedPageIndex) <= PHOTO_RADIUS && (
              <LocationScreenShell page={page} savedLocations={savedLocations} />
            )
          )}
        </View>
      ))}
    </PagerView>
  );
}

const useStyles = createStyles((theme) => ({
  background: { flex: 1, backgroundColor: theme.colors.background.secondary },
  pager: { flex: 1 },
  page: { flex: 1 },
}));
