import { DAY_SECONDS, EPOCH_2000, RADIANS } from './earth.ts';
import { sunPosition } from './sun.ts';

const SYNODIC_MONTH_DAYS = 29.530589;

const moonPhases = [
  'NEW',
  'WAXING_CRESCENT',
  'FIRST_QUARTER',
  'WAXING_GIBBOUS',
  'FULL',
  'WANING_GIBBOUS',
  'THIRD_QUARTER',
  'WANING_CRESCENT',
] as const;
export type MoonPhase = (typeof moonPhases)[number];

/** Ecliptic coordinates from the largest periodic terms, accurate to a few tenths of a degree. */
function moonPosition(epochSeconds: number) {
  const days = (epochSeconds - EPOCH_2000) / DAY_SECONDS;
  const sine = (degrees: number) => Math.sin(degrees * RADIANS);
  const meanLongitude = 218.316 + 13.176396 * days;
  const anomaly = 134.963 + 13.064993 * days;
  const elongation = 297.85 + 12.190749 * days;
  const sunAnomaly = 357.529 + 0.98560028 * days;
  const node = 93.272 + 13.22935 * days;
  const longitude =
    meanLongitude +
    6.289 * sine(anomaly) +
    1.274 * sine(2 * elongation - anomaly) +
    0.658 * sine(2 * elongation) +
    0.214 * sine(2 * anomaly) -
    0.186 * sine(sunAnomaly) -
    0.114 * sine(2 * node);
  const latitude =
    5.128 * sine(node) +
    0.281 * sine(anomaly + node) +
    0.278 * sine(anomaly - node) +
    0.173 * sine(2 * elongation - node);
  return { longitude, latitude };
}

/** How far the moon stands east of the sun, 0 (new) to 360 degrees. */
function moonElongation(epochSeconds: number): number {
  const angle = moonPosition(epochSeconds).longitude - sunPosition(epochSeconds).eclipticLongitude;
  return ((angle % 360) + 360) % 360;
}

/** Days since new moon. */
export const moonAge = (epochSeconds: number) => (moonElongation(epochSeconds) / 360) * SYNODIC_MONTH_DAYS;

/** The illuminated fraction of the disc, 0 to 1. */
export const moonIllumination = (epochSeconds: number) =>
  (1 - Math.cos(moonElongation(epochSeconds) * RADIANS)) / 2;

/** The phase of a local day. New, full and the quarters apply only to the day on which they occur. */
export function moonPhaseOf(dayStart: number, dayEnd: number): MoonPhase {
  const before = moonElongation(dayStart) / 90;
  let after = moonElongation(dayEnd) / 90;
  if (after < before) after += 4;
  const quarter = Math.floor(after);
  const crossesQuarter = quarter > before;
  return moonPhases[(crossesQuarter ? quarter * 2 : Math.floor(before) * 2 + 1) % 8]!;
}

/** The next new moon, full moon or quarter after a moment. */
export function nextMoonMilestone(epochSeconds: number): { phase: MoonPhase; time: number } {
  const quarter = Math.floor(moonElongation(epochSeconds) / 90) + 1;
  let time = epochSeconds;
  // The moon's speed varies, so iterate.
  for (let iteration = 0; iteration < 4; iteration++) {
    const remaining = quarter * 90 - moonElongation(time);
    time += ((((remaining + 540) % 360) - 180) / 360) * SYNODIC_MONTH_DAYS * DAY_SECONDS;
  }
  return { phase: moonPhases[(quarter * 2) % 8]!, time };
}

function moonElevation(latitude: number, longitude: number, epochSeconds: number) {
  const moon = moonPosition(epochSeconds);
  const obliquity = 23.439 * RADIANS;
  const east = moon.longitude * RADIANS;
  const north = moon.latitude * RADIANS;
  const declination = Math.asin(
    Math.sin(north) * Math.cos(obliquity) + Math.cos(north) * Math.sin(obliquity) * Math.sin(east),
  );
  const rightAscension = Math.atan2(
    Math.sin(east) * Math.cos(obliquity) - Math.tan(north) * Math.sin(obliquity),
    Math.cos(east),
  );
  const siderealDegrees = 280.46062 + 360.98564737 * ((epochSeconds - EPOCH_2000) / DAY_SECONDS) + longitude;
  const angle = siderealDegrees * RADIANS - rightAscension;
  const sine =
    Math.sin(latitude * RADIANS) * Math.sin(declination) +
    Math.cos(latitude * RADIANS) * Math.cos(declination) * Math.cos(angle);
  return Math.asin(sine) / RADIANS;
}

/** The elevation of moonrise and moonset: parallax outweighs refraction. */
const MOON_HORIZON_DEGREES = 0.125;
const SCAN_STEP_SECONDS = 1800;

/** The day's moonrise and moonset; each is missing on about one day a month. */
export function moonTimes(latitude: number, longitude: number, dayStart: number, dayEnd: number) {
  const times: { moonrise: number | null; moonset: number | null } = { moonrise: null, moonset: null };
  const heightAt = (time: number) => moonElevation(latitude, longitude, time) - MOON_HORIZON_DEGREES;
  let height = heightAt(dayStart);
  for (let time = dayStart; time < dayEnd; time += SCAN_STEP_SECONDS) {
    const next = heightAt(time + SCAN_STEP_SECONDS);
    if (height < 0 !== next < 0) {
      const crossing = Math.round(time + (SCAN_STEP_SECONDS * height) / (height - next));
      times[next < 0 ? 'moonset' : 'moonrise'] ??= crossing;
    }
    height = next;
  }
  return times;
}
