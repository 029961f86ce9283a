import { router } from 'expo-router';
import { type PropsWithChildren, useState } from 'react';
import type { LayoutChangeEvent } from 'react-native';
import Animated from 'react-native-reanimated';
import { ModuleImpression, useAppIsActive, useModuleImpressions } from '@/analytics';
import { type Coordinates, useLocation } from '@/core/location';
import { useTranslation } from '@/i18n';
import { RadarKey } from '@/radar/radar-key';
import { logRadarTap } from '@/radar/radar-taps';
import { isCoarseCoordinate, snapCenterToGrid } from '@/radar/tile-math';
import { useGeocode } from '@/radar/use-geocode';
import { Box, Pressable, Text } from '@packages/design-system';
import { WeatherCard } from '../card-frame';
import { useNearViewport } from './near-viewport';
import { RadarMapImage } from './radar-map-image';

type RadarSnapshotProps = {
  /** "editorialColumn" is flatter, for the two-column layout. */
  cardLayout?: 'default' | 'editorialColumn';
  coordinates?: Coordinates | null;
  /** A saved place's name, geocoded when its coordinates are too coarse. */
  geocodeQuery?: string;
  showUserLocation?: boolean;
  zoomLevel?: number;
};

const MODULE_NAME = 'map';
const aspectRatios = { default: 4 / 3, editorialColumn: 16 / 9 };

/** The radar around the page's place. It fetches nothing until it comes near the viewport. */
export function RadarSnapshot({
  cardLayout = 'default',
  coordinates,
  geocodeQuery,
  showUserLocation = false,
  zoomLevel = 7,
}: RadarSnapshotProps) {
  const { t } = useTranslation();
  const { armed } = useModuleImpressions();
  const { ref, isNear, hasBeenNear } = useNearViewport({ enabled: armed });
  const isAppActive = useAppIsActive();
  const [size, setSize] = useState<{ width: number; height: number }>();

  const devicePosition = useLocation().location?.coords;
  const shouldGeocode = hasBeenNear && !showUserLocation && isCoarseCoordinate(coordinates);
  const geocode = useGeocode(shouldGeocode ? geocodeQuery : null);
  // After a failure, the coarse coordinates serve until a retry succeeds.
  const isNotFound = geocode.status === 'not_found' || (geocode.status === 'failed' && !coordinates);
  const center =
    geocode.status === 'success'
      ? { longitude: geocode.center[0], latitude: geocode.center[1] }
      : (coordinates ?? devicePosition);

  function measure({ nativeEvent: { layout } }: LayoutChangeEvent) {
    const width = Math.round(layout.width);
    const height = Math.round(layout.height);
    if (width && height && (width !== size?.width || height !== size.height)) setSize({ width, height });
  }

  return (
    <ModuleImpression name={MODULE_NAME}>
      <WeatherCard>
        <Animated.View ref={ref} collapsable={false} style={{ aspectRatio: aspectRatios[cardLayout] }}>
          {isNotFound || !center ? (
            <MessageFrame>
              {t(isNotFound ? 'forecast.errorLocationNotFound' : 'forecast.locationRequired')}
            </MessageFrame>
          ) : (
            <Pressable
              flex="1"
              borderRadius="sm"
              overflow="hidden"
              backgroundColor="primary"
              accessibilityRole="button"
              accessibilityLabel={t('radar.map.radarMapLabel')}
              accessibilityHint={t('radar.map.radarMapHint')}
              onLayout={measure}
              onPress={() => openRadar(center, showUserLocation)}
            >
              {size && hasBeenNear && (
                <RadarMapImage
                  viewport={{ center: snapCenterToGrid(center), zoom: zoomLevel, ...size }}
                  userPosition={(showUserLocation && devicePosition) || null}
                  paused={!(armed && isNear && isAppActive)}
                />
              )}
            </Pressable>
          )}
        </Animated.View>
        <RadarKey />
      </WeatherCard>
    </ModuleImpression>
  );
}

const MessageFrame = ({ children }: PropsWithChildren) => (
  <Box
    flex="1"
    alignItems="center"
    justifyContent="center"
    spacing="4"
    borderRadius="sm"
    overflow="hidden"
    backgroundColor="primary"
  >
    <Text variant="body1" color="secondary" textAlign="center">
      {children}
    </Text>
  </Box>
);

function openRadar({ latitude, longitude }: Coordinates, showUserLocation: boolean) {
  logRadarTap('open');
  router.push({
    pathname: '/radar',
    params: {
      latitude: String(latitude),
      longitude: String(longitude),
      showUserLocation: String(showUserLocation),
    },
  });
}
