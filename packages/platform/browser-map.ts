import { Map as LibreMap, Marker } from 'maplibre-gl';
import type { MapCamera, MapEvents, MapPosition, MapRaster } from './map-types';

/** As on Android: how long the camera rests before a gesture counts as ended. */
const QUIET_PERIOD_MS = 200;
const GESTURES = [
  'dragPan',
  'scrollZoom',
  'boxZoom',
  'doubleClickZoom',
  'touchZoomRotate',
  'keyboard',
] as const;

// In place of the library's style sheet, which the export would link in index.html and so load at every start.
const canvasStyle = { position: 'absolute', touchAction: 'none', outlineOffset: '-2px' };
const puckStyle = {
  position: 'absolute',
  top: '0',
  left: '0',
  width: '10px',
  height: '10px',
  border: '2px solid white',
  borderRadius: '50%',
  background: '#0f69ff',
  pointerEvents: 'none',
};

export type BrowserMap = NonNullable<ReturnType<typeof createBrowserMap>>;

/** The imperative half of the browser's `MapView`. Returns null without WebGL. */
export function createBrowserMap(container: HTMLElement, events: MapEvents) {
  const map = startMap(container);
  if (!map) return null;
  const stopReporting = reportEvents(map, events);
  const layers = manageLayers(map);
  const puck = createPuck();
  // Not `trackResize`, which skips the first observation: the container's styles may be written after the map starts.
  const resizes = new ResizeObserver(() => map.resize());
  resizes.observe(container);

  return {
    ...layers,
    getZoom: () => map.getZoom(),
    setLabel: (label: string) => map.getCanvas().setAttribute('aria-label', label),
    setCamera({ latitude, longitude, zoom, flightKey, flightMs }: MapCamera) {
      const position = { center: { lng: longitude, lat: latitude }, zoom };
      if (flightKey === 0) map.jumpTo(position);
      else map.flyTo({ ...position, duration: flightMs });
    },
    setGesturesEnabled(isEnabled: boolean) {
      for (const gesture of GESTURES) map[gesture][isEnabled ? 'enable' : 'disable']();
      const canvas = map.getCanvas();
      canvas.tabIndex = isEnabled ? 0 : -1;
      canvas.style.cursor = isEnabled ? 'grab' : '';
    },
    setPuck(position: MapPosition | undefined) {
      if (position) puck.setLngLat([position.longitude, position.latitude]).addTo(map);
      else puck.remove();
    },
    remove() {
      resizes.disconnect();
      map.remove();
      stopReporting();
    },
  };
}

function startMap(container: HTMLElement): LibreMap | null {
  let map: LibreMap;
  try {
    map = new LibreMap({
      container,
      attributionControl: false,
      dragRotate: false,
      touchPitch: false,
      maxPitch: 0,
      trackResize: false,
    });
  } catch {
    // The constructor has added a focusable canvas by the time it finds WebGL missing.
    container.replaceChildren();
    return null;
  }
  map.touchZoomRotate.disableRotation();
  map.keyboard.disableRotation();
  // Without a listener, the URL of every failed tile goes to the console, and tile URLs reveal the user's position.
  map.on('error', () => {});
  Object.assign(map.getCanvas().style, canvasStyle);
  return map;
}

function createPuck(): Marker {
  const element = document.createElement('div');
  element.setAttribute('aria-hidden', 'true');
  element.dataset.testid = 'map-puck';
  Object.assign(element.style, puckStyle);
  return new Marker({ element });
}

/** Derives Android's gesture events from the map's move events. */
function reportEvents(map: LibreMap, { onIdle, onGesture, onSteady }: MapEvents): () => void {
  let lastGestureType: 'pan' | 'pinch' | null = null;
  let quietTimer: ReturnType<typeof setTimeout> | undefined;
  const cancelQuietTimer = () => clearTimeout(quietTimer);
  // Flights and resizes have no originalEvent, and neither has a single notch of the wheel.
  const isByUser = (event: { originalEvent?: Event }) => event.originalEvent || map.scrollZoom.isZooming();

  map.on('idle', onIdle);
  map.on('movestart', cancelQuietTimer);
  map.on('move', (event) => {
    if (!isByUser(event)) return;
    lastGestureType ??= 'pan';
    onGesture();
  });
  map.on('zoom', (event) => {
    if (isByUser(event)) lastGestureType = 'pinch';
  });
  map.on('moveend', () => {
    cancelQuietTimer();
    if (!lastGestureType) return;
    quietTimer = setTimeout(() => {
      onSteady({ reason: 'steady', lastGestureType });
      lastGestureType = null;
    }, QUIET_PERIOD_MS);
  });
  return cancelQuietTimer;
}

/** Keeps the map's raster layers equal to a list. A new style drops them all, and accepts none until it has loaded. */
function manageLayers(map: LibreMap) {
  let wanted: MapRaster[] = [];
  /** Null while there is no loaded style. */
  let added: MapRaster[] | null = null;

  function sync() {
    if (!added) return;
    const isIn = (list: MapRaster[], { layerId }: MapRaster) => list.some((one) => one.layerId === layerId);
    for (const raster of added) {
      if (isIn(wanted, raster)) continue;
      map.removeLayer(raster.layerId);
      map.removeSource(raster.sourceId);
    }
    for (const raster of wanted) {
      if (!isIn(added, raster)) addRaster(map, raster);
      map.setLayoutProperty(raster.layerId, 'visibility', raster.visible ? 'visible' : 'none');
      map.setPaintProperty(raster.layerId, 'raster-opacity', raster.opacity);
    }
    added = wanted;
  }

  map.on('style.load', () => {
    added = [];
    sync();
  });
  // The library discards the style with the context, and loads it again when the context is restored.
  map.on('webglcontextlost', () => (added = null));

  return {
    setStyle(url: string) {
      added = null;
      map.setStyle(url, { diff: false });
    },
    setRasters(rasters: MapRaster[]) {
      wanted = rasters;
      sync();
    },
  };
}

function addRaster(map: LibreMap, raster: MapRaster) {
  const { sourceId, layerId, tileUrlTemplate, tileSize, maxZoom, belowLayerId } = raster;
  // A style that is restored after a lost context already contains it.
  if (map.getSource(sourceId)) return;
  const paint = { 'raster-fade-duration': 0, 'raster-opacity-transition': { duration: 0, delay: 0 } };
  map.addSource(sourceId, { type: 'raster', tiles: [tileUrlTemplate], tileSize, maxzoom: maxZoom });
  map.addLayer({ id: layerId, source: sourceId, type: 'raster', paint }, belowLayerId);
}
