import { setMapAccessToken } from '@platform/map-access';
import { holdSplash } from '@platform/splash';
import { config } from '@/core/config';

/** What the application sets going before its first drawing. None of these waits for another. */
export function startApplication() {
  setMapAccessToken(config.mapboxAccessToken);
  holdSplash();
}
