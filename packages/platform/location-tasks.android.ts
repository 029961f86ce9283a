/*
 * Runs geofences through expo-location and expo-task-manager, with one name shared by a task and
 * its geofence. Starting or stopping goes straight to the library, while `define` translates the
 * raw task payload into the event that the handler expects.
 */
import {
  hasStartedGeofencingAsync,
  LocationGeofencingEventType,
  startGeofencingAsync,
  stopGeofencingAsync,
} from 'expo-location';
import { defineTask, isTaskDefined } from 'expo-task-manager';
import type { GeofenceHandler, GeofenceRegion } from './location-tasks';

type TaskData = { eventType?: LocationGeofencingEventType; region?: Partial<GeofenceRegion> };

export const isDefined = (name: string): boolean => isTaskDefined(name);

/**
 * A missing event type stays undefined instead of being looked up.
 */
const toType = (eventType?: LocationGeofencingEventType) =>
  eventType &&
  ({ [LocationGeofencingEventType.Enter]: 'enter', [LocationGeofencingEventType.Exit]: 'exit' } as const)[
    eventType
  ];

/**
 * An error replaces the whole event, so the handler gets no type or region beside it. Its promise
 * is handed back to the task manager.
 */
export const define = (name: string, handler: GeofenceHandler): void =>
  defineTask<TaskData | undefined>(name, ({ data, error }) =>
    handler(error ? { error } : { type: toType(data?.eventType), region: data?.region }),
  );

export const start = (name: string, regions: GeofenceRegion[]): Promise<void> =>
  startGeofencingAsync(name, regions);

export const stop = (name: string): Promise<void> => stopGeofencingAsync(name);

export const hasStarted = (name: string): Promise<boolean> => hasStartedGeofencingAsync(name);
