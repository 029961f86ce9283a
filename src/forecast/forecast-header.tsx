import { type PropsWithChildren, useDeferredValue, useEffect, useRef } from 'react';
import { type HostInstance, View } from 'react-native';
import Animated, { useAnimatedStyle, withTiming } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { Coordinates } from '@/core/location';
import { useIsServiceOut } from '@/core/outage';
import { GetCurrentConditionsDocument, GetLocationConditionDocument } from '@/graphql/documents';
import { useWeatherQuery } from '@/graphql/use-weather-query';
import { useLocalizedClock, useTranslation } from '@/i18n';
import { getPageQueryInput } from '@/pager/forecast-pages';
import { useShareRouteParams } from '@/share';
import {
  Box,
  createStyles,
  HStack,
  Icon,
  SkeletonBone,
  SkeletonGroup,
  Text,
  textShadow,
  useFontScale,
  VStack,
} from '@packages/design-system';
import { focusView } from '@packages/platform/accessibility';
import { useWindow } from '@packages/platform/window';
import { ShareButton } from './share-button';

type ForecastLocationHeaderProps = {
  pageWoeid: number | null;
  pageCoordinates: Coordinates | null;
  isCurrentLocation: boolean;
  /** A saved place's stored name, shown until the service's name is cached. */
  fallbackLabel?: string;
  privacyNoticeVisible?: boolean;
  onHeightChange?: (height: number) => void;
};

/** The selected page's place name and local time, over its photo. Reads the cache only. */
export function ForecastLocationHeader({
  pageWoeid,
  pageCoordinates,
  isCurrentLocation,
  fallbackLabel,
  privacyNoticeVisible = false,
  onHeightChange,
}: ForecastLocationHeaderProps) {
  const styles = useStyles();
  const isOut = useIsServiceOut();
  const input = getPageQueryInput({ woeid: pageWoeid }, pageCoordinates);
  const shareParams = useShareRouteParams(input);
  const fromCache = { variables: input ?? {}, skip: input === null, fetchPolicy: 'cache-only' } as const;
  const { data: conditions } = useWeatherQuery(GetCurrentConditionsDocument, fromCache);
  // The current location has no stored name, and must not lose its own because the conditions fail.
  const { data: place } = useWeatherQuery(GetLocationConditionDocument, fromCache);
  const location = conditions?.zarvoWeatherData?.location;
  const name = location?.name || fallbackLabel || place?.zarvoWeatherData?.location?.name;
  const nameRef = useFocusOnce(Boolean(name) && !isOut && !privacyNoticeVisible);

  if (isOut) {
    return (
      <Header isBandShown={!privacyNoticeVisible} onHeightChange={onHeightChange}>
        <View style={styles.title}>
          <SkeletonGroup>
            <VStack gap="1.5">
              <SkeletonBone width={160} height={28} />
              <SkeletonBone width={80} height={14} />
            </VStack>
          </SkeletonGroup>
        </View>
      </Header>
    );
  }
  if (!name) return <Header isBandShown={!privacyNoticeVisible} />;
  return (
    <Header isBandShown={!privacyNoticeVisible} onHeightChange={onHeightChange}>
      <View style={styles.title}>
        <HStack gap="1.5" alignItems="center">
          <Text
            ref={nameRef}
            variant="display3/emphasized"
            color="always/white"
            numberOfLines={1}
            flexShrink="1"
            maxFontSizeMultiplier={1}
            accessibilityRole="header"
            aria-level={1}
            style={[styles.textShadow, styles.name]}
          >
            {name}
          </Text>
          {isCurrentLocation && (
            <Icon
              testID="location-circle-icon"
              name="Location"
              variant="fill"
              size="sm"
              color="always/white"
              maxFontSizeMultiplier={1}
              aria-hidden
            />
          )}
        </HStack>
        <Subtitle contextLabel={location?.contextLabel} timeZone={location?.timezoneId} />
      </View>
      {shareParams && <ShareButton params={shareParams} />}
    </Header>
  );
}

/** Moves screen reader focus to the returned ref's view, the first time `isReady` is true. */
function useFocusOnce(isReady: boolean) {
  const view = useRef<HostInstance>(null);
  const hasFocused = useRef(false);
  useEffect(() => {
    if (!isReady || hasFocused.current || !view.current) return;
    hasFocused.current = true;
    focusView(view.current);
  }, [isReady]);
  return view;
}

type HeaderProps = PropsWithChildren<{
  isBandShown: boolean;
  onHeightChange?: (height: number) => void;
}>;

/** Darkens the photo under the status bar and behind the content. Touches pass through to the page. */
function Header({ isBandShown, onHeightChange, children }: HeaderProps) {
  const styles = useStyles();
  const { top, left, right } = useSafeAreaInsets();
  const bandHeight = isBandShown ? top : 0;
  const bandStyle = useAnimatedStyle(() => ({ height: withTiming(bandHeight) }), [bandHeight]);
  return (
    <View
      pointerEvents="box-none"
      // Always set: react-native-web observes only the views that have the handler when they mount.
      onLayout={({ nativeEvent }) => onHeightChange?.(nativeEvent.layout.height)}
      style={styles.header}
    >
      <Animated.View testID="header-status-bar-scrim" style={[styles.band, bandStyle]} />
      {children && (
        <View testID="header-gradient-scrim" pointerEvents="box-none" style={styles.gradient}>
          <View
            testID="header-content"
            pointerEvents="box-none"
            style={[styles.content, { marginLeft: left, marginRight: right }]}
          >
            {children}
          </View>
        </View>
      )}
    </View>
  );
}

/** Starts with a no-break space: a browser collapses a leading ordinary one. */
const SEPARATOR = '\u00a0· ';

/** The narrowest window in which the region and the time fit on one line, at a font scale of 1. */
const SINGLE_LINE_WIDTH = 280;

type SubtitleProps = { contextLabel?: string | null; timeZone?: string | null };

function Subtitle({ contextLabel, timeZone }: SubtitleProps) {
  const styles = useStyles();
  const { fontScale } = useFontScale();
  const { width } = useWindow();
  // The first Intl format is slow on Android: render the clock after the weather.
  const hasClock = useDeferredValue(true, false);
  if (!contextLabel && !timeZone) return null;

  const isStacked = width < SINGLE_LINE_WIDTH * fontScale;
  return (
    <Box
      key={fontScale}
      testID="header-subtitle"
      flexDirection={isStacked ? 'column' : 'row'}
      alignItems={isStacked ? 'flex-start' : 'center'}
    >
      {contextLabel && (
        <Text
          variant="label3"
          color="always/white"
          numberOfLines={1}
          flexShrink="1"
          style={styles.textShadow}
        >
          {contextLabel}
        </Text>
      )}
      {hasClock && timeZone && (
        <LocalTime timeZone={timeZone} followsText={!!contextLabel && !isStacked} shrinks={isStacked} />
      )}
    </Box>
  );
}

type LocalTimeProps = { timeZone: string; followsText: boolean; shrinks: boolean };

/** A component of its own, so that a tick of the clock re-renders only this text. */
function LocalTime({ timeZone, followsText, shrinks }: LocalTimeProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const time = useLocalizedClock({ timeZone });
  if (!time) return null;
  const localTime = t('forecast.localTime', { time });
  return (
    <Text
      variant="label3"
      color="always/white"
      numberOfLines={1}
      adjustsFontSizeToFit={shrinks}
      style={[styles.textShadow, styles.time]}
    >
      {followsText ? `${SEPARATOR}${localTime}` : localTime}
    </Text>
  );
}

const useStyles = createStyles((theme) => ({
  header: { position: 'absolute', top: 0, left: 0, right: 0, zIndex: 10 },
  band: { width: '100%', backgroundColor: 'rgba(0,0,0,0.6)', pointerEvents: 'none' },
  // Starts with the band's colour, so that no seam shows.
  gradient: {
    paddingBottom: 12,
    backgroundImage:
      'linear-gradient(to bottom, rgba(0,0,0,0.6) 0%, rgba(0,0,0,0.4) 40%, rgba(0,0,0,0.15) 75%, rgba(0,0,0,0) 100%)',
  },
  content: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: theme.spacing['4'],
    paddingTop: theme.spacing['1'],
    paddingHorizontal: theme.spacing['5'],
    paddingBottom: theme.spacing['3'],
  },
  title: { flex: 1, minWidth: 0, pointerEvents: 'none' },
  name: { lineHeight: 39 },
  time: { flexShrink: 0 },
  textShadow: { ...textShadow('rgba(31, 31, 31, 0.2)', 8, 20) },
}));
