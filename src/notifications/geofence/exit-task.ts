import { config } from '@/core/config';
import { define, isDefined } from '@packages/platform/location-tasks';
import { isBackgroundGeofenceSupported } from './geofence';
import { handleGeofenceEvent } from './handle-exit';

const loadedAt = Date.now();

/** Call it when the bundle loads: Android may start the process only to deliver an exit. */
export function defineCurrentLocationGeofenceTask(): void {
  const name = config.currentLocationGeofenceTaskName;
  // The arrow function keeps the handler's modules from loading before the first event.
  if (isBackgroundGeofenceSupported() && !isDefined(name))
    define(name, (event) => handleGeofenceEvent(event, loadedAt));
}
