import { getValue } from '@packages/platform/remote-config';

export const RADAR_TILE_MAX_ZOOM_PARAM = 'radarTileMaxZoom';
export const DEFAULT_RADAR_TILE_MAX_ZOOM = 10;

const LOWEST_MAX_ZOOM = 7;
const HIGHEST_MAX_ZOOM = 22;

/** The deepest zoom at which radar tiles are requested. Beyond it the map scales them up. */
export function readRadarTileMaxZoom(): number {
  try {
    const value = getValue(RADAR_TILE_MAX_ZOOM_PARAM);
    const zoom = value.source === 'remote' ? value.asNumber() : NaN;
    const isValid = Number.isInteger(zoom) && zoom >= LOWEST_MAX_ZOOM && zoom <= HIGHEST_MAX_ZOOM;
    return isValid ? zoom : DEFAULT_RADAR_TILE_MAX_ZOOM;
  } catch {
    return DEFAULT_RADAR_TILE_MAX_ZOOM;
  }
}
