import { wetnessAt } from './climate.ts';
import { EARTH_RADIUS_KM, RADIANS, WEATHER_EPOCH } from './earth.ts';
import { clamp, makeNoise, smoothstep } from './noise.ts';

/**
 * All rain, snow and sleet of the model come from this one field, so that the radar, the next minutes, the
 * hours and the days agree. It is noise on a ball turning beneath the weather: no seam at the 180th
 * meridian, none at the poles. The noise also wanders through the ball, which makes showers grow and die.
 */
const noise = makeNoise(20_260_301);

/** Degrees of longitude an hour: mid-latitude weather comes from the west, trade winds blow from the east. */
const WESTERLY_DRIFT = 0.55;
const TRADE_DRIFT = -0.22;
const TRADES_END_LATITUDE = 24;
const WESTERLIES_BEGIN_LATITUDE = 32;

/** Drier air than this lets no shower reach the ground; wetter air than the other feeds the heaviest. */
const DRIEST_MOISTURE = 0.12;
const WETTEST_MOISTURE = 0.95;

/** 0 within the trade winds' belt, 1 among the westerlies. */
export const westerliesAt = (latitude: number) =>
  smoothstep(TRADES_END_LATITUDE, WESTERLIES_BEGIN_LATITUDE, Math.abs(latitude));

type Field = (x: number, y: number, z: number, hours: number) => number;

/** The field at a place on the ball, in kilometres, turned by the drift of its wind belt. */
function onTurnedBall(field: Field, latitude: number, longitude: number, hours: number, drift: number) {
  const east = (longitude - drift * hours) * RADIANS;
  const ring = Math.cos(latitude * RADIANS) * EARTH_RADIUS_KM;
  const height = Math.sin(latitude * RADIANS) * EARTH_RADIUS_KM;
  return field(ring * Math.cos(east), ring * Math.sin(east), height, hours);
}

/** One field inside a wind belt, two blended where the belts meet. */
function acrossBelts(field: Field, latitude: number, longitude: number, epochSeconds: number) {
  const hours = (epochSeconds - WEATHER_EPOCH) / 3600;
  const westerlies = westerliesAt(latitude);
  let value = 0;
  if (westerlies > 0) value += westerlies * onTurnedBall(field, latitude, longitude, hours, WESTERLY_DRIFT);
  if (westerlies < 1)
    value += (1 - westerlies) * onTurnedBall(field, latitude, longitude, hours, TRADE_DRIFT);
  return value;
}

/** Weather systems, 500 to 2000 km wide. */
function systems(x: number, y: number, z: number, hours: number) {
  const wander = hours * 7;
  return (
    noise((x + wander) / 1500, (y - wander) / 1500, (z + wander) / 1500) +
    0.4 * noise((x - wander) / 600, (y + wander) / 600, (z + wander) / 600)
  );
}

/** Fronts and showers within the systems, 20 to 200 km wide. */
function showers(x: number, y: number, z: number, hours: number) {
  const wander = hours * 9;
  // Bending the coordinates draws blobs out into curved bands.
  const bend = 120 * noise((x + wander) / 240, (y + wander) / 240, (z - wander) / 240);
  const front = noise((x + bend) / 380, (y + bend) / 380, (z - bend + wander) / 380);
  const cluster = noise((x + bend + wander) / 120, (y - bend) / 120, (z + bend) / 120);
  const shower = noise((x - wander) / 45, (y + bend) / 45, (z + wander) / 45);
  return 0.1 - 1.3 * Math.abs(front) + 0.9 * cluster + 0.4 * shower;
}

/** How moist the air is: about -1 (settled and clear) to 1 (a deep low). Clouds follow it. */
export function moistureAt(latitude: number, longitude: number, epochSeconds: number): number {
  return acrossBelts(systems, latitude, longitude, epochSeconds) + wetnessAt(latitude, longitude);
}

/** How hard it falls: 0 dry, 0.33 moderate, 0.67 heavy, 1 a cloudburst. Smooth in space and time. */
export function precipitationAt(latitude: number, longitude: number, epochSeconds: number): number {
  const moisture = moistureAt(latitude, longitude, epochSeconds);
  if (moisture <= DRIEST_MOISTURE) return 0;
  const supply = smoothstep(DRIEST_MOISTURE, WETTEST_MOISTURE, moisture);
  const lift = acrossBelts(showers, latitude, longitude, epochSeconds);
  return clamp((0.7 * supply + 0.7 * lift) * Math.min(1, supply * 4));
}
