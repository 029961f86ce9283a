import { readPhoneState, writePhoneState } from './browser-memory';
import { simulateNativeCall, onPhoneAction } from './browser-phone';

export type GeofenceRegion = {
  /** The same in every process: by it Android reports an exit, also to a process that the exit has started. */
  identifier: string;
  latitude: number;
  longitude: number;
  /** Metres. */
  radius: number;
  notifyOnEnter: boolean;
  notifyOnExit: boolean;
};

/** An error, or a transition and its region. Android may omit members. */
export type GeofenceEvent = {
  error?: { code?: string | number; message?: string };
  type?: 'enter' | 'exit';
  region?: Partial<GeofenceRegion>;
};

export type GeofenceHandler = (event: GeofenceEvent) => Promise<void>;

const handlers = new Map<string, GeofenceHandler>();
const readFences = () => readPhoneState<Partial<Record<string, GeofenceRegion[]>>>('geofences', {});
const setFence = (name: string, regions?: GeofenceRegion[]) =>
  writePhoneState('geofences', { ...readFences(), [name]: regions });

export const isDefined = (name: string): boolean => handlers.has(name);

/** Defines the background task for the geofence of the same name. Call it when the bundle loads. */
export function define(name: string, handler: GeofenceHandler): void {
  handlers.set(name, handler);
  onPhoneAction('leaveGeofence', () => {
    for (const region of readFences()[name] ?? []) void handler({ type: 'exit', region });
  });
}

export const start = (name: string, regions: GeofenceRegion[]): Promise<void> =>
  simulateNativeCall('location-tasks', 'start', { name, regions }, () => setFence(name, regions));

export const stop = (name: string): Promise<void> =>
  simulateNativeCall('location-tasks', 'stop', { name }, () => setFence(name));

export const hasStarted = async (name: string): Promise<boolean> => name in readFences();
