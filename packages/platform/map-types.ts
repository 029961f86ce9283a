export type MapPosition = { latitude: number; longitude: number };

export type MapCamera = MapPosition & {
  zoom: number;
  /** While 0, the camera jumps to a new position. Above 0 it flies, and each new value starts a flight. */
  flightKey: number;
  flightMs: number;
};

/** A raster source with its one layer. Tiles appear, and the opacity changes, without a fade. */
export type MapRaster = {
  sourceId: string;
  layerId: string;
  tileUrlTemplate: string;
  tileSize: number;
  maxZoom: number;
  belowLayerId: string;
  /** A visible layer loads its tiles, even at opacity 0. */
  visible: boolean;
  opacity: number;
};

export type MapSteadyEvent = { reason: 'steady' | 'timeout'; lastGestureType?: string | null };

export type MapEvents = {
  /** The camera is at rest and all tiles have rendered. */
  onIdle: () => void;
  /** Fires for every camera change that the user causes. */
  onGesture: () => void;
  /** Fires once after a gesture and its inertia have ended. */
  onSteady: (event: MapSteadyEvent) => void;
};
