import {
  Camera,
  CameraGestureObserver,
  Images,
  LocationPuck,
  MapView as NativeMapView,
  RasterLayer,
  RasterSource,
  setTelemetryEnabled,
} from '@rnmapbox/maps';
import { type ComponentRef, type ReactNode, useEffect, useImperativeHandle, useRef } from 'react';
import { StyleSheet } from 'react-native';
import type { MapCamera, MapRaster } from './map-types';
import type { MapViewProps } from './map-view';

export type { MapViewHandle, MapViewProps } from './map-view';

/** Drawables of the map library. Its default puck has no heading and ignores the scale; named images get both. */
const PUCK_IMAGES = {
  topImage: 'mapbox_user_icon',
  bearingImage: 'mapbox_user_bearing_icon',
  shadowImage: 'mapbox_user_icon_shadow',
};
const PUCK_IMAGE_NAMES = Object.values(PUCK_IMAGES);

let isTelemetryOff = false;

/**
 * By default the map library reports the user's position to its maker, and the switch for that is in the attribution,
 * which is hidden here. The call creates a second native map, so it is made once, and crashes without a token.
 */
function turnTelemetryOff() {
  if (isTelemetryOff) return;
  isTelemetryOff = true;
  setTelemetryEnabled(false);
}

export function MapView({
  ref,
  accessibilityLabel,
  accessToken,
  styleUrl,
  camera,
  gesturesEnabled,
  framesPerSecond,
  showsPuck,
  rasters,
  onIdle,
  onGesture,
  onSteady,
}: MapViewProps): ReactNode {
  const map = useRef<NativeMapView>(null);
  useImperativeHandle(ref, () => ({ getZoom: async () => map.current?.getZoom() }));

  // With a blank token the native constructor throws, whatever the style, and no error boundary can catch that.
  const canCreateMap = accessToken.trim() !== '';
  useEffect(() => {
    if (canCreateMap) turnTelemetryOff();
  }, [canCreateMap]);
  if (!canCreateMap) return null;

  return (
    <NativeMapView
      ref={map}
      style={styles.map}
      accessibilityLabel={accessibilityLabel}
      styleURL={styleUrl}
      localizeLabels
      surfaceView={false}
      preferredFramesPerSecond={framesPerSecond}
      scrollEnabled={gesturesEnabled}
      zoomEnabled={gesturesEnabled}
      rotateEnabled={false}
      pitchEnabled={false}
      scaleBarEnabled={false}
      logoEnabled={false}
      attributionEnabled={false}
      onMapIdle={() => onIdle()}
      onCameraChanged={({ gestures }) => gestures.isGestureActive && onGesture()}
    >
      <CameraGestureObserver onMapSteady={({ nativeEvent }) => onSteady(nativeEvent)} />
      <FlyingCamera {...camera} />
      {showsPuck && <Images nativeAssetImages={PUCK_IMAGE_NAMES} />}
      {showsPuck && <LocationPuck {...PUCK_IMAGES} puckBearing="heading" puckBearingEnabled scale={0.6} />}
      {rasters.map(renderRaster)}
    </NativeMapView>
  );
}

function FlyingCamera({ latitude, longitude, zoom, flightKey, flightMs }: MapCamera) {
  const camera = useRef<ComponentRef<typeof Camera>>(null);

  // Unchanged props would not bring the camera back after the user has panned away.
  useEffect(() => {
    if (flightKey === 0) return;
    camera.current?.setCamera({
      centerCoordinate: [longitude, latitude],
      zoomLevel: zoom,
      animationMode: 'flyTo',
      animationDuration: flightMs,
    });
  }, [latitude, longitude, zoom, flightKey, flightMs]);

  return (
    <Camera
      ref={camera}
      centerCoordinate={[longitude, latitude]}
      zoomLevel={zoom}
      animationMode={flightKey === 0 ? 'moveTo' : 'flyTo'}
      animationDuration={flightKey === 0 ? 0 : flightMs}
    />
  );
}

const renderRaster = (raster: MapRaster) => (
  <RasterSource
    key={raster.sourceId}
    id={raster.sourceId}
    tileUrlTemplates={[raster.tileUrlTemplate]}
    tileSize={raster.tileSize}
    maxZoomLevel={raster.maxZoom}
  >
    <RasterLayer
      id={raster.layerId}
      belowLayerID={raster.belowLayerId}
      style={{
        visibility: raster.visible ? 'visible' : 'none',
        rasterOpacity: raster.opacity,
        rasterOpacityTransition: { duration: 0, delay: 0 },
        rasterFadeDuration: 0,
      }}
    />
  </RasterSource>
);

const styles = StyleSheet.create({ map: { position: 'absolute', inset: 0, overflow: 'hidden' } });
