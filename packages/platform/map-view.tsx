import {
  type ReactNode,
  type Ref,
  useEffectEvent,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
} from 'react';
import { type BrowserMap, createBrowserMap } from './browser-map';
import type { MapCamera, MapEvents, MapPosition, MapRaster } from './map-types';

export type MapViewHandle = {
  /** Resolves to undefined without a map. May reject. */
  getZoom: () => Promise<number | undefined>;
};

export type MapViewProps = MapEvents & {
  ref?: Ref<MapViewHandle>;
  accessibilityLabel: string;
  /** Without one, Android renders nothing. A browser needs none. */
  accessToken: string;
  styleUrl: string;
  camera: MapCamera;
  /** Pan and zoom. The map never rotates or tilts. */
  gesturesEnabled: boolean;
  /** Android only. */
  framesPerSecond: number;
  showsPuck: boolean;
  /** Browser only: the Android puck follows the device by itself. */
  puckPosition?: MapPosition;
  /** A raster keeps its source and layer as long as its ids are listed. Only `visible` and `opacity` may change. */
  rasters: MapRaster[];
};

/** An interactive map that fills its parent. Without WebGL it stays empty and emits no events. */
export function MapView({
  ref,
  accessibilityLabel,
  styleUrl,
  camera,
  gesturesEnabled,
  showsPuck,
  puckPosition,
  rasters,
  onIdle,
  onGesture,
  onSteady,
}: MapViewProps): ReactNode {
  const container = useRef<HTMLDivElement>(null);
  const map = useRef<BrowserMap | null>(null);
  useImperativeHandle(ref, () => ({ getZoom: async () => map.current?.getZoom() }));

  const handleIdle = useEffectEvent(onIdle);
  const handleGesture = useEffectEvent(onGesture);
  const handleSteady = useEffectEvent(onSteady);

  // Layout effects: the map must not report itself idle between a commit and the arrival of that commit's layers.
  useLayoutEffect(() => {
    map.current = createBrowserMap(container.current!, {
      onIdle: () => handleIdle(),
      onGesture: () => handleGesture(),
      onSteady: (event) => handleSteady(event),
    });
    return () => {
      map.current?.remove();
      map.current = null;
    };
  }, []);

  const { latitude, longitude, zoom, flightKey, flightMs } = camera;
  useLayoutEffect(() => {
    map.current?.setCamera({ latitude, longitude, zoom, flightKey, flightMs });
  }, [latitude, longitude, zoom, flightKey, flightMs]);

  const puck = showsPuck ? puckPosition : undefined;
  useLayoutEffect(() => map.current?.setPuck(puck), [puck]);
  useLayoutEffect(() => map.current?.setLabel(accessibilityLabel), [accessibilityLabel]);
  useLayoutEffect(() => map.current?.setStyle(styleUrl), [styleUrl]);
  useLayoutEffect(() => map.current?.setRasters(rasters), [rasters]);
  useLayoutEffect(() => map.current?.setGesturesEnabled(gesturesEnabled), [gesturesEnabled]);

  return <div ref={container} style={{ position: 'absolute', inset: 0, overflow: 'hidden' }} />;
}
