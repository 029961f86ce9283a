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
  /** Pages that have been near the focused page. They stay fully mounted. */
  nearFocusKeys: ReadonlySet<string>;
};

/** Pages within this distance of the focused page are fully mounted. */
const RESTING_RADIUS = 1;
const SCROLLING_RADIUS = 2;

const pagesAround = (pages: ForecastPage[], index: number): ForecastPage[] =>
  pages.slice(Math.max(0, index - SCROLLING_RADIUS), index + SCROLLING_RADIUS + 1);

/** The location pager. Pages far from the focused one show only their photo. */
export function LocationList(props: LocationListProps) {
  const styles = useStyles();
  const { forecastPages, focusedPageIndex } = props;
  const { width, height } = useWindow();
  const [nearFocusKeys, setNearFocusKeys] = useState<ReadonlySet<string>>(new Set());

  useEffect(() => {
    const keys = pagesAround(forecastPages, focusedPageIndex).map(({ key }) => key);
    if (keys.every((key) => nearFocusKeys.has(key))) return;
    const addKeys = () => setNearFocusKeys((previous) => new Set([...previous, ...keys]));
    return runWhenIdle(() => startTransition(addKeys));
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
            !isStarting && <LocationScreenShell page={page} savedLocations={savedLocations} />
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
