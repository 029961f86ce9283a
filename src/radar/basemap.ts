import { config, originOf } from '@/core/config';
import type { RadarViewport } from './tile-math';

type BasemapCredentials = { mapboxStyleUsername: string; mapboxStyleId: string; mapboxAccessToken: string };

/** The URL changes once per window, which expires the cached image. */
const CACHE_WINDOW_MS = 30 * 24 * 60 * 60_000;

/** All map APIs share one origin. It is empty when the base URL is relative to the app's own origin. */
const getApiOrigin = () => originOf(config.mapboxGeocodingBaseUrl);

/** The URL of the static map image. It contains the access token: never log it. */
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
