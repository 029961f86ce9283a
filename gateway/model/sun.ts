import { DAY_SECONDS, EPOCH_2000, RADIANS } from './earth.ts';

/** The upper edge of the sun touches the horizon, lifted by the air's refraction. */
const HORIZON_DEGREES = -0.833;

/** Where the sun stands, to a hundredth of a degree: enough for times right to the minute. */
export function sunPosition(epochSeconds: number) {
  const days = (epochSeconds - EPOCH_2000) / DAY_SECONDS;
  const anomaly = (357.529 + 0.98560028 * days) * RADIANS;
  const meanLongitude = 280.459 + 0.98564736 * days;
  const eclipticLongitude = meanLongitude + 1.915 * Math.sin(anomaly) + 0.02 * Math.sin(2 * anomaly);
  const tilt = (23.439 - 0.00000036 * days) * RADIANS;
  const longitude = eclipticLongitude * RADIANS;
  const declination = Math.asin(Math.sin(tilt) * Math.sin(longitude));
  const rightAscension = Math.atan2(Math.cos(tilt) * Math.sin(longitude), Math.cos(longitude));
  // How far sundials run ahead of clocks, within half a day of zero.
  const ahead = meanLongitude - rightAscension / RADIANS;
  const equationOfTimeSeconds = (ahead - 360 * Math.round(ahead / 360)) * 240;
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
    // The sun moves on between noon and the event: two more rounds settle it to the second.
    for (let round = 0; round < 3; round++) {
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
