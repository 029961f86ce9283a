import { config, originOf } from '@/core/config';
import type { RadarViewport } from './tile-math';

type BasemapCredentials = { mapboxStyleUsername: string; mapboxStyleId: string; mapboxAccessToken: string };

/** How long a phone may keep a picture of the map before it asks for a new one. */
const CACHE_WINDOW_MS = 30 * 24 * 60 * 60_000;

/** All services of the map provider have one origin. It is empty where they answer beside the application itself. */
const getApiOrigin = () => originOf(config.mapboxGeocodingBaseUrl);

/** The address of a still picture of the map. It holds the map token, so it must never be logged. */
export function buildMapboxBasemapUrl(
  { center, zoom, width, height }: RadarViewport,
  { mapboxStyleUsername, mapboxStyleId, mapboxAccessToken }: BasemapCredentials,
  now = Date.now(),
): string {
  const style = `${getApiOrigin()}/styles/v1/${mapboxStyleUsername}/${mapboxStyleId}/static`;
  const position = `${center.longitude},${center.latitude},${zoom}`;
  const size = `${Math.round(width)}x${Math.round(height)}@2x`;
  const cacheWindow = Math.floor(now / CACHE_WINDOW_MS);
  return `${style}/${position}/${size}?access_token=${mapboxAccessToken}&attribution=false&logo=false&cache_window=${cacheWindow}`;
}
