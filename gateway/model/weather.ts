import { climateAt, type Climate } from './climate.ts';
import { RADIANS, WEATHER_EPOCH, YEAR_SECONDS } from './earth.ts';
import { clamp, smoothstep } from './math.ts';
import { moonAge } from './moon.ts';
import { makeNoise } from './noise.ts';
import { moistureAt, precipitationAt, westerliesAt } from './precipitation-field.ts';
import type { PrecipitationType, SkyState } from './sky.ts';
import { sunElevation } from './sun.ts';

/** One moment's weather in metric units: °C, m/s, km, 0 to 1 for fractions. */
export type Weather = SkyState & {
  feelsLike: number;
  dewPoint: number;
  humidity: number;
  gust: number;
  /** Where the wind comes from, in degrees clockwise from north */
  windFrom: number;
  visibilityKm: number;
  uvIndex: number;
  /** 0 to 1, also while it is dry */
  precipitationChance: number;
};

/** The values of the `weather` setting, which apply everywhere and always. */
export const forcedWeathers = {
  clear: { cloudCover: 0.05, precipitation: 0 },
  partly: { cloudCover: 0.45, precipitation: 0 },
  cloudy: { cloudCover: 0.95, precipitation: 0 },
  rain: { cloudCover: 0.95, precipitation: 0.4, minTemperature: 4, maxTemperature: 18 },
  snow: { cloudCover: 0.95, precipitation: 0.4, maxTemperature: -2 },
  fog: { cloudCover: 0.7, precipitation: 0, fog: 0.9, minTemperature: 3, maxTemperature: 14 },
  storm: { cloudCover: 1, precipitation: 0.85, minTemperature: 21, maxTemperature: 28 },
} satisfies Record<string, Forced>;
export type ForcedWeather = keyof typeof forcedWeathers;
type Forced = {
  cloudCover: number;
  precipitation: number;
  fog?: number;
  minTemperature?: number;
  maxTemperature?: number;
};

/** Less than this does not reach the ground. */
const MIN_PRECIPITATION = 0.02;

/** The sampling interval of precipitation, shared by the minute forecast, the radar and the hourly peak. */
export const PRECIPITATION_STEP_SECONDS = 300;

const noise = makeNoise(7_001);
/** The warmest day lags a month behind the solstice. */
const warmestOfYearSeconds = Date.UTC(2026, 6, 22) / 1000;
const WARMEST_SOLAR_HOUR = 15;

/** The weather of one place as a function of time. */
export type PlaceWeather = {
  at: (epochSeconds: number) => Weather;
  /** Like `at`, but with the peak precipitation of the hour. */
  overHour: (epochSeconds: number) => Weather;
};

export function weatherOf(latitude: number, longitude: number, forcedName?: ForcedWeather): PlaceWeather {
  const climate = climateAt(latitude, longitude);
  const forced: Forced | undefined = forcedName && forcedWeathers[forcedName];

  const precipitation = (epochSeconds: number) => {
    if (!forced) {
      const intensity = precipitationAt(latitude, longitude, epochSeconds);
      return intensity < MIN_PRECIPITATION ? 0 : intensity;
    }
    // A little variation, so that bars and hours differ.
    return forced.precipitation * (1 + 0.25 * Math.sin(epochSeconds / 1700));
  };

  const weather = (epochSeconds: number, intensity: number): Weather => {
    /** Noise that varies over `hours`. Each channel is an independent series. */
    const localNoise = (hours: number, channel: number) =>
      noise(latitude / 9 + channel, longitude / 9, (epochSeconds - WEATHER_EPOCH) / 3600 / hours);

    const moisture = moistureAt(latitude, longitude, epochSeconds);
    const elevation = sunElevation(latitude, longitude, epochSeconds);
    const cloudCover =
      forced?.cloudCover ??
      clamp(
        Math.max(
          smoothstep(-0.35, 0.4, moisture + 0.5 * localNoise(5, 40)),
          intensity > 0 ? 0.6 + intensity : 0,
        ),
      );

    const normal = normalTemperature(climate, latitude, epochSeconds);
    const dayTemperature =
      (forced ? clampWithMargin(forced, normal) : normal) +
      // Warm and cold spells are weak in the tropics.
      (2 + 7 * westerliesAt(latitude)) * localNoise(60, 0);
    const diurnalAmplitude = Math.max(
      0.3,
      (5.5 - 3.2 * cloudCover) * Math.cos(latitude * RADIANS) ** 0.6 - 12 * climate.wetness,
    );
    const temperature = clamp(
      dayTemperature + diurnalAmplitude * diurnalCycle(longitude, epochSeconds) - 2 * intensity,
      forced?.minTemperature ?? -Infinity,
      forced?.maxTemperature ?? Infinity,
    );
    const precipitationType = precipitationTypeOf(intensity, temperature);

    const windiness = clamp(0.75 + 1.5 * localNoise(14, 80) + 0.6 * moisture, 0.12, 2.6);
    const convection = 0.8 + 0.4 * clamp(elevation / 40);
    const wind = (3.2 + 2 * westerliesAt(latitude)) * windiness * convection + 3 * intensity;
    const gust = wind * (1.25 + 0.5 * clamp(windiness - 0.6) + 0.3 * intensity);

    const dewPointDepression = clamp(4.5 - 16 * climate.wetness - 9 * moisture, 0.6, 22);
    const dryDewPoint = Math.min(temperature, dayTemperature - diurnalAmplitude) - dewPointDepression;
    const dryHumidity = relativeHumidity(temperature, dryDewPoint);

    // Fog forms in calm, damp air while the sun is low.
    const calm = smoothstep(4.5, 1.5, wind) * smoothstep(12, 0, elevation);
    const dampness = smoothstep(0.7, 0.9, dryHumidity) * smoothstep(0, 0.3, localNoise(20, 160));
    const fog = forced?.fog ?? (intensity > 0 ? 0 : calm * dampness);
    const dampAir = Math.max(intensity > 0 ? 0.86 + 0.1 * intensity : 0, fog > 0 ? 0.8 + 0.19 * fog : 0);
    const humidity = clamp(Math.max(dryHumidity, dampAir), 0.08, 0.99);

    const haze = smoothstep(0.6, 1, humidity) * 5 + 3 * clamp(localNoise(30, 200));
    const precipitationLoss = intensity * (precipitationType === 'rain' ? 9 : 15);
    const visibilityKm = clamp((18 - haze - precipitationLoss) * (1 - fog) ** 2, 0.1, 16);

    return {
      sunElevationDegrees: elevation,
      cloudCover,
      precipitation: intensity,
      precipitationType,
      wind,
      fog,
      moonAge: moonAge(epochSeconds),
      temperature,
      feelsLike: feelsLike(temperature, wind, humidity),
      dewPoint: dewPointOf(temperature, humidity),
      humidity,
      gust,
      windFrom: windFrom(latitude, localNoise(26, 120)),
      visibilityKm,
      uvIndex: elevation > 0 ? 12.5 * Math.sin(elevation * RADIANS) ** 1.9 * (1 - 0.7 * cloudCover ** 2) : 0,
      precipitationChance:
        intensity > 0
          ? clamp(0.55 + 0.6 * Math.sqrt(intensity), 0, 0.95)
          : (forced ? 0.15 : 0.45) * smoothstep(-0.1, 0.5, moisture),
    };
  };

  return {
    at: (epochSeconds) => weather(epochSeconds, precipitation(epochSeconds)),
    overHour: (epochSeconds) => {
      let peak = 0;
      for (let offset = 0; offset < 3600; offset += PRECIPITATION_STEP_SECONDS) {
        peak = Math.max(peak, precipitation(epochSeconds + offset));
      }
      return weather(epochSeconds, peak);
    },
  };
}

/** Keeps the temperature far enough inside the forced weather's limits that days and hours still vary. */
function clampWithMargin(
  { minTemperature = -Infinity, maxTemperature = Infinity }: Forced,
  temperature: number,
) {
  const margin = Math.min(5, (maxTemperature - minTemperature) / 2);
  return clamp(temperature, minTemperature + margin, maxTemperature - margin);
}

/** The climatological normal for this time of year. */
function normalTemperature(climate: Climate, latitude: number, epochSeconds: number) {
  const season = Math.cos(((epochSeconds - warmestOfYearSeconds) / YEAR_SECONDS) * 2 * Math.PI);
  return climate.meanTemperature + climate.seasonalAmplitude * (latitude < 0 ? -season : season);
}

/** 1 in the middle of the afternoon, -1 before dawn. */
function diurnalCycle(longitude: number, epochSeconds: number) {
  const solarHour = epochSeconds / 3600 + longitude / 15;
  return Math.cos(((solarHour - WARMEST_SOLAR_HOUR) / 24) * 2 * Math.PI);
}

function precipitationTypeOf(precipitation: number, temperature: number): PrecipitationType {
  if (precipitation <= 0) return 'none';
  if (temperature < 0.5) return 'snow';
  return temperature < 2.5 ? 'sleet' : 'rain';
}

/** Winds of the mid-latitudes come from the west, trade winds from the east and the nearer pole. */
function windFrom(latitude: number, localNoise: number) {
  const trade = latitude < 0 ? 120 : 60;
  const degrees = westerliesAt(latitude) >= 0.5 ? 250 + 260 * localNoise : trade + 90 * localNoise;
  return (degrees + 360) % 360;
}

/** Saturation vapour pressure in hPa, by the Magnus formula. */
const saturationPressure = (temperature: number) =>
  6.112 * Math.exp((17.62 * temperature) / (243.12 + temperature));

const relativeHumidity = (temperature: number, dewPoint: number) =>
  saturationPressure(dewPoint) / saturationPressure(temperature);

function dewPointOf(temperature: number, humidity: number) {
  const logRatio = Math.log((humidity * saturationPressure(temperature)) / 6.112);
  return (243.12 * logRatio) / (17.62 - logRatio);
}

/** Steadman's apparent temperature in the shade. */
const feelsLike = (temperature: number, wind: number, humidity: number) =>
  temperature + 0.33 * humidity * saturationPressure(temperature) - 0.7 * wind - 4;
