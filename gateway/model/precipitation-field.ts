import { wetnessAt } from './climate.ts';
import { EARTH_RADIUS_KM, RADIANS, WEATHER_EPOCH } from './earth.ts';
import { clamp, smoothstep } from './math.ts';
import { makeNoise } from './noise.ts';

/**
 * All precipitation comes from this one field, so that the radar and the minute, hourly and daily forecasts agree. It
 * is 3D noise sampled on a rotating sphere, which has no seam at the 180th meridian or the poles. The sample point also
 * moves through the noise over time, so that showers form and decay.
 */
const noise = makeNoise(20_260_301);

/** Degrees of longitude an hour: mid-latitude weather comes from the west, trade winds blow from the east. */
const WESTERLY_DRIFT = 0.55;
const TRADE_DRIFT = -0.22;
const TRADES_END_LATITUDE = 24;
const WESTERLIES_BEGIN_LATITUDE = 32;

/** No precipitation at or below the first, the heaviest from the second on. */
const MIN_MOISTURE = 0.12;
const SATURATED_MOISTURE = 0.95;

/** 0 within the trade winds' belt, 1 among the westerlies. */
export const westerliesAt = (latitude: number) =>
  smoothstep(TRADES_END_LATITUDE, WESTERLIES_BEGIN_LATITUDE, Math.abs(latitude));

type Field = (x: number, y: number, z: number, hours: number) => number;

/** Samples the field on the earth's sphere, in kilometres, rotated by the drift of a wind belt. */
function sampleOnSphere(field: Field, latitude: number, longitude: number, hours: number, drift: number) {
  const east = (longitude - drift * hours) * RADIANS;
  const ring = Math.cos(latitude * RADIANS) * EARTH_RADIUS_KM;
  const height = Math.sin(latitude * RADIANS) * EARTH_RADIUS_KM;
  return field(ring * Math.cos(east), ring * Math.sin(east), height, hours);
}

/** One field inside a wind belt, two blended where the belts meet. */
function blendWindBelts(field: Field, latitude: number, longitude: number, epochSeconds: number) {
  const hours = (epochSeconds - WEATHER_EPOCH) / 3600;
  const westerlies = westerliesAt(latitude);
  let value = 0;
  if (westerlies > 0) value += westerlies * sampleOnSphere(field, latitude, longitude, hours, WESTERLY_DRIFT);
  if (westerlies < 1)
    value += (1 - westerlies) * sampleOnSphere(field, latitude, longitude, hours, TRADE_DRIFT);
  return value;
}

/** Weather systems, 500 to 2000 km wide. */
function systems(x: number, y: number, z: number, hours: number) {
  const offset = hours * 7;
  return (
    noise((x + offset) / 1500, (y - offset) / 1500, (z + offset) / 1500) +
    0.4 * noise((x - offset) / 600, (y + offset) / 600, (z + offset) / 600)
  );
}

/** Fronts and showers within the systems, 20 to 200 km wide. */
function showers(x: number, y: number, z: number, hours: number) {
  const offset = hours * 9;
  // Domain warping stretches blobs into curved bands.
  const warp = 120 * noise((x + offset) / 240, (y + offset) / 240, (z - offset) / 240);
  const front = noise((x + warp) / 380, (y + warp) / 380, (z - warp + offset) / 380);
  const cluster = noise((x + warp + offset) / 120, (y - warp) / 120, (z + warp) / 120);
  const shower = noise((x - offset) / 45, (y + warp) / 45, (z + offset) / 45);
  return 0.6 * cluster + 0.4 * shower - 1.5 * Math.abs(front);
}

/** How moist the air is: about -1 (settled and clear) to 1 (a deep low). Clouds follow it. */
export function moistureAt(latitude: number, longitude: number, epochSeconds: number): number {
  return blendWindBelts(systems, latitude, longitude, epochSeconds) + wetnessAt(latitude, longitude);
}

/** Intensity: 0 dry, 0.33 moderate, 0.67 heavy, 1 a cloudburst. Continuous in space and time. */
export function precipitationAt(latitude: number, longitude: number, epochSeconds: number): number {
  const moisture = moistureAt(latitude, longitude, epochSeconds);
  if (moisture <= MIN_MOISTURE) return 0;
  const supply = smoothstep(MIN_MOISTURE, SATURATED_MOISTURE, moisture);
  // Moister air rains over a larger part of the system, but leaves gaps even in a deep low.
  const coverage = 0.14 + 0.3 * (1 - (1 - supply) ** 2);
  const lift = Math.max(0, blendWindBelts(showers, latitude, longitude, epochSeconds) + coverage);
  // Convex in lift, so that light rain is far more common than heavy.
  return clamp(lift * (0.4 + 0.85 * lift) * Math.min(1, supply * 4));
}
