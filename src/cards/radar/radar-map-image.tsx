import { Image } from 'expo-image';
import { useState } from 'react';
import { View } from 'react-native';
import { useColorScheme } from '@/core/appearance';
import { config } from '@/core/config';
import type { Coordinates } from '@/core/location';
import { useIsServiceOut } from '@/core/outage';
import { useRetries } from '@/core/use-retries';
import { useTranslation } from '@/i18n';
import { buildMapboxBasemapUrl } from '@/radar/basemap';
import { latestObservedFrame } from '@/radar/radar-frames';
import {
  buildTileUrlFromTemplate,
  coveringTiles,
  lngLatToCardPx,
  type RadarViewport,
  viewportToBoundingBox,
  wrapTile,
} from '@/radar/tile-math';
import { useRadarTiles } from '@/radar/use-radar-tiles';
import { createStyles, Text } from '@packages/design-system';

type RadarMapImageProps = {
  viewport: RadarViewport;
  /** Shown as a dot when it lies inside the viewport. */
  userPosition: Coordinates | null;
  paused: boolean;
};

/** A static base map under the latest observed radar frame. Mounting it fetches both. */
export function RadarMapImage({ viewport, userPosition, paused }: RadarMapImageProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  return (
    <>
      <Basemap viewport={viewport} />
      <RadarTileLayer viewport={viewport} paused={paused} />
      {userPosition && <UserDot {...lngLatToCardPx(userPosition, viewport)} viewport={viewport} />}
      <Text variant="legal1" color="secondary" maxFontSizeMultiplier={1.5} style={styles.attribution}>
        {t('radar.attribution')}
      </Text>
    </>
  );
}

/** Retries a failed load at the end of an outage, otherwise with backoff: its URL stays the same for weeks. */
function Basemap({ viewport }: Pick<RadarMapImageProps, 'viewport'>) {
  const mapboxStyleId = useColorScheme() === 'light' ? config.mapboxLightStyleId : config.mapboxStyleId;
  const isOut = useIsServiceOut();
  const [hasFailed, setHasFailed] = useState(false);
  const [retries, setRetries] = useState(0);
  useRetries(hasFailed && !isOut, () => setRetries(retries + 1));
  if (hasFailed && isOut) return null;
  return (
    <Image
      // An image view loads the same source only once.
      key={retries}
      source={buildMapboxBasemapUrl(viewport, { ...config, mapboxStyleId })}
      contentFit="cover"
      onLoad={() => setHasFailed(false)}
      onError={() => setHasFailed(true)}
      {...imageProps}
      style={mapStyle}
    />
  );
}

function RadarTileLayer({ viewport, paused }: Omit<RadarMapImageProps, 'userPosition'>) {
  const styles = useStyles();
  const { frames, coverage } = useRadarTiles({
    boundingBox: viewportToBoundingBox(viewport),
    zoom: viewport.zoom,
    paused,
  });
  const opacity = useColorScheme() === 'light' ? 0.6 : 0.45;
  const frame = latestObservedFrame(frames, coverage?.referenceTime ?? null);
  if (!frame) return null;
  return (
    <View style={[styles.tiles, { opacity }]}>
      {coveringTiles(viewport).map((place) => {
        const tile = wrapTile(place);
        if (!tile) return null;
        const { left, top, size } = place;
        return (
          <Image
            key={`${place.z}-${place.x}-${place.y}`}
            source={buildTileUrlFromTemplate(frame.tileUrlTemplate, tile)}
            {...imageProps}
            style={{ position: 'absolute', left, top, width: size, height: size }}
          />
        );
      })}
    </View>
  );
}

type UserDotProps = { x: number; y: number; viewport: RadarViewport };

function UserDot({ x, y, viewport: { width, height } }: UserDotProps) {
  const styles = useStyles();
  if (x < 0 || x > width || y < 0 || y > height) return null;
  return <View testID="radar-user-dot" style={[styles.dot, { left: x - DOT_RADIUS, top: y - DOT_RADIUS }]} />;
}

const DOT_RADIUS = 7;

/** Hidden from screen readers: the surrounding button has the label. */
const imageProps = { cachePolicy: 'memory-disk', accessible: false, 'aria-hidden': true } as const;
const mapStyle = { position: 'absolute', inset: 0 } as const;

const useStyles = createStyles((theme) => ({
  tiles: {
    position: 'absolute',
    inset: 0,
    pointerEvents: 'none',
  },
  dot: {
    position: 'absolute',
    width: 2 * DOT_RADIUS,
    height: 2 * DOT_RADIUS,
    borderRadius: DOT_RADIUS,
    borderWidth: 2,
    borderColor: theme.colors.foreground['always/white'],
    backgroundColor: theme.colors.spectrum['blue-7'],
    pointerEvents: 'none',
  },
  attribution: { position: 'absolute', right: 8, bottom: 6, opacity: 0.7 },
}));
