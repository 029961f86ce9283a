import { Image } from 'expo-image';
import { useState } from 'react';
import { type ImageStyle, View } from 'react-native';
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
      <Basemap viewport={viewport} paused={paused} />
      <RadarTileLayer viewport={viewport} paused={paused} />
      {userPosition && <UserDot {...lngLatToCardPx(userPosition, viewport)} viewport={viewport} />}
      <Text variant="legal1" color="secondary" maxFontSizeMultiplier={1.5} style={styles.attribution}>
        {t('radar.attribution')}
      </Text>
    </>
  );
}

type MapLayerProps = Omit<RadarMapImageProps, 'userPosition'>;

function Basemap({ viewport, paused }: MapLayerProps) {
  const mapboxStyleId = useColorScheme() === 'light' ? config.mapboxLightStyleId : config.mapboxStyleId;
  const source = buildMapboxBasemapUrl(viewport, { ...config, mapboxStyleId });
  return <MapImage source={source} paused={paused} style={mapStyle} />;
}

function RadarTileLayer({ viewport, paused }: MapLayerProps) {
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
          <MapImage
            key={`${place.z}-${place.x}-${place.y}`}
            source={buildTileUrlFromTemplate(frame.tileUrlTemplate, tile)}
            paused={paused}
            style={{ position: 'absolute', left, top, width: size, height: size }}
          />
        );
      })}
    </View>
  );
}

type MapImageProps = { source: string; paused: boolean; style: ImageStyle };

/** Retries a failed load with backoff, and at once when an outage or a pause ends. */
function MapImage({ source, paused, style }: MapImageProps) {
  const isHeldUp = useIsServiceOut() || paused;
  const [failedSource, setFailedSource] = useState<string>();
  const [retries, setRetries] = useState(0);
  const hasFailed = failedSource === source;
  useRetries(hasFailed && !isHeldUp, () => setRetries(retries + 1));
  if (hasFailed && isHeldUp) return null;
  return (
    <Image
      // An image view loads a source only once, and when that fails it keeps the picture of the previous source.
      key={retries}
      source={source}
      contentFit="cover"
      cachePolicy="memory-disk"
      onLoad={() => setFailedSource(undefined)}
      onError={() => setFailedSource(source)}
      // The surrounding button has the label.
      accessible={false}
      aria-hidden
      style={style}
    />
  );
}

type UserDotProps = { x: number; y: number; viewport: RadarViewport };

function UserDot({ x, y, viewport: { width, height } }: UserDotProps) {
  const styles = useStyles();
  if (x < 0 || x > width || y < 0 || y > height) return null;
  return <View testID="radar-user-dot" style={[styles.dot, { left: x - DOT_RADIUS, top: y - DOT_RADIUS }]} />;
}

const DOT_RADIUS = 7;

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
