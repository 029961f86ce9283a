import type { Coordinates } from '@/core/location';

export type RadarParams = { routeCoordinates: Coordinates | null; showUserLocation: boolean };

function readDegrees(param: unknown, limit: number): number | null {
  const degrees = typeof param === 'string' ? Number(param) : NaN;
  return Math.abs(degrees) <= limit ? degrees : null;
}

/** Coordinates that are not on the globe count as missing: the map throws on them. */
export function readRadarParams(params: Record<string, unknown>): RadarParams {
  const latitude = readDegrees(params.latitude, 90);
  const longitude = readDegrees(params.longitude, 180);
  return {
    routeCoordinates: latitude === null || longitude === null ? null : { latitude, longitude },
    showUserLocation: params.showUserLocation === 'true',
  };
}

/** A key for comparing coordinates by value. */
export const coordinateKeyOf = (coordinates: Coordinates | null | undefined): string | null =>
  coordinates ? `${coordinates.latitude},${coordinates.longitude}` : null;
