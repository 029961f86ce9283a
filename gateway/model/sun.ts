import { DAY_SECONDS, EPOCH_2000, RADIANS } from './earth.ts';

/** The elevation of sunrise and sunset: the upper limb on the horizon, with refraction. */
const HORIZON_DEGREES = -0.833;

/** Accurate to a hundredth of a degree, which gives times to the minute. */
export function sunPosition(epochSeconds: number) {
  const days = (epochSeconds - EPOCH_2000) / DAY_SECONDS;
  const anomaly = (357.529 + 0.98560028 * days) * RADIANS;
  const meanLongitude = 280.459 + 0.98564736 * days;
  const eclipticLongitude = meanLongitude + 1.915 * Math.sin(anomaly) + 0.02 * Math.sin(2 * anomaly);
  const obliquity = (23.439 - 0.00000036 * days) * RADIANS;
  const longitude = eclipticLongitude * RADIANS;
  const declination = Math.asin(Math.sin(obliquity) * Math.sin(longitude));
  const rightAscension = Math.atan2(Math.cos(obliquity) * Math.sin(longitude), Math.cos(longitude));
  // Apparent minus mean solar time, wrapped to half a day either way.
  const equationOfTime = meanLongitude - rightAscension / RADIANS;
  const equationOfTimeSeconds = (equationOfTime - 360 * Math.round(equationOfTime / 360)) * 240;
  return { eclipticLongitude, declination, equationOfTimeSeconds };
}

/** Degrees west of the local meridian, -180 to 180. */
function hourAngle(longitude: number, epochSeconds: number, equationOfTimeSeconds: number) {
  const solarSeconds = epochSeconds + longitude * 240 + equationOfTimeSeconds;
  const angle = (solarSeconds % DAY_SECONDS) / 240 - 180;
  return angle < -180 ? angle + 360 : angle;
}

export function sunElevation(latitude: number, longitude: number, epochSeconds: number): number {
  const { declination, equationOfTimeSeconds } = sunPosition(epochSeconds);
  const angle = hourAngle(longitude, epochSeconds, equationOfTimeSeconds) * RADIANS;
  const sine =
    Math.sin(latitude * RADIANS) * Math.sin(declination) +
    Math.cos(latitude * RADIANS) * Math.cos(declination) * Math.cos(angle);
  return Math.asin(sine) / RADIANS;
}

export type SunTimes = { sunrise: number | null; sunset: number | null };

/** Sunrise and sunset around the noon of a local day; both null while the sun stays up or down. */
export function sunTimes(latitude: number, longitude: number, dayStart: number): SunTimes {
  const middle = dayStart + DAY_SECONDS / 2;
  const noon = middle - hourAngle(longitude, middle, sunPosition(middle).equationOfTimeSeconds) * 240;

  const crossing = (direction: -1 | 1) => {
    let time = noon;
    // The declination changes between noon and the event: two more iterations converge to the second.
    for (let iteration = 0; iteration < 3; iteration++) {
      const { declination, equationOfTimeSeconds } = sunPosition(time);
      const cosine =
        (Math.sin(HORIZON_DEGREES * RADIANS) - Math.sin(latitude * RADIANS) * Math.sin(declination)) /
        (Math.cos(latitude * RADIANS) * Math.cos(declination));
      if (!(Math.abs(cosine) < 1)) return null;
      const drift = equationOfTimeSeconds - sunPosition(noon).equationOfTimeSeconds;
      time = noon + direction * (Math.acos(cosine) / RADIANS) * 240 - drift;
    }
    return Math.round(time);
  };
  const sunrise = crossing(-1);
  const sunset = crossing(1);
  return sunrise === null || sunset === null ? { sunrise: null, sunset: null } : { sunrise, sunset };
}

/** Mean solar time at a longitude, 0 to 24. */
export const solarHourAt = (longitude: number, epochSeconds: number) =>
  (((epochSeconds / 3600 + longitude / 15) % 24) + 24) % 24;
