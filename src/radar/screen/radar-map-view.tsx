import { useEffect, useRef, useState } from 'react';
import { useColorScheme } from '@/core/appearance';
import { config } from '@/core/config';
import { type Coordinates, useLocation } from '@/core/location';
import { useTranslation } from '@/i18n';
import type { MapRaster, MapSteadyEvent } from '@packages/platform/map-types';
import { MapView, type MapViewHandle } from '@packages/platform/map-view';
import type { RadarFrame } from '../radar-frames';
import { logRadarTap } from '../radar-taps';
import { readRadarTileMaxZoom } from './tile-max-zoom';

type RadarMapViewProps = {
  /** Defaults to the device's position. Without either, nothing renders. */
  coordinates?: Coordinates | null;
  showUserLocation?: boolean;
  zoomLevel?: number;
  gesturesEnabled: boolean;
  frames: RadarFrame[];
  frameIndex?: number;
  /** Loads the tiles of every frame, not only of the selected one and its neighbours. */
  showAllFrames?: boolean;
  onCameraGesture?: () => void;
  /** Each new value flies the camera back to the centre. */
  cameraRequestKey?: number;
  onTilesReady?: () => void;
};

const FLIGHT_MS = 500;
const ZOOM_CHANGE_THRESHOLD = 0.01;

/** The map with one layer per frame. Scrubbing only changes opacities, so a loaded frame shows at once. */
export function RadarMapView({
  coordinates,
  showUserLocation = false,
  zoomLevel = 6,
  gesturesEnabled,
  frames,
  frameIndex = 0,
  showAllFrames = false,
  onCameraGesture,
  cameraRequestKey = 0,
  onTilesReady,
}: RadarMapViewProps) {
  const { t } = useTranslation();
  const isLight = useColorScheme() === 'light';
  const devicePosition = useLocation().location?.coords;
  const center = coordinates ?? devicePosition;
  const [maxZoom] = useState(readRadarTileMaxZoom);
  const map = useRef<MapViewHandle>(null);

  const lastKnownZoom = useRef(zoomLevel);
  // Each of these returns the camera to `zoomLevel`, which the next drag must not report as a zoom.
  useEffect(() => {
    lastKnownZoom.current = zoomLevel;
  }, [cameraRequestKey, center?.latitude, center?.longitude, zoomLevel]);

  async function handleMapSteady({ reason, lastGestureType }: MapSteadyEvent) {
    if (reason !== 'steady') return;
    const previousZoom = lastKnownZoom.current;
    const zoom = await map.current?.getZoom().catch(() => undefined);
    if (zoom == null) return;
    lastKnownZoom.current = zoom;
    if (Math.abs(zoom - previousZoom) > ZOOM_CHANGE_THRESHOLD) logRadarTap('zoom');
    else if (lastGestureType === 'pan') logRadarTap('drag');
  }

  if (!center) return null;

  const activeOpacity = isLight ? 0.8 : 0.6;
  const rasters = frames.map(({ key, tileUrlTemplate }, index): MapRaster => ({
    sourceId: `radar-source-${key}`,
    layerId: `radar-layer-${key}`,
    tileUrlTemplate,
    tileSize: 256,
    maxZoom,
    belowLayerId: 'road-simple',
    visible: showAllFrames || Math.abs(index - frameIndex) <= 1,
    opacity: index === frameIndex ? activeOpacity : 0,
  }));

  return (
    <MapView
      ref={map}
      accessibilityLabel={t('radar.modal.title')}
      accessToken={config.mapboxAccessToken}
      styleUrl={isLight ? config.mapboxLightMapStyleUrl : config.mapboxMapStyleUrl}
      camera={{
        latitude: center.latitude,
        longitude: center.longitude,
        zoom: zoomLevel,
        flightKey: cameraRequestKey,
        flightMs: FLIGHT_MS,
      }}
      gesturesEnabled={gesturesEnabled}
      framesPerSecond={gesturesEnabled ? 60 : 1}
      showsPuck={showUserLocation}
      puckPosition={devicePosition}
      rasters={rasters}
      onIdle={() => onTilesReady?.()}
      onGesture={() => onCameraGesture?.()}
      onSteady={(event) => void handleMapSteady(event)}
    />
  );
}
