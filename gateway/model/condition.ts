import type { Weather } from './weather.ts';

/** The seven skies for which photos exist. */
export type SkyKey = 'clear' | 'partly' | 'cloudy' | 'rain' | 'snow' | 'fog' | 'storm';

type Appearance = readonly [text: string, icon: string];
type Condition = {
  sky: SkyKey;
  applies: (weather: Weather) => boolean;
  day: Appearance;
  night: Appearance;
};

/** The first match wins, so precipitation comes before fog and clouds. */
const conditions: readonly Condition[] = [
  {
    sky: 'storm',
    applies: (w) => w.precipitationType === 'rain' && w.precipitation > 0.5 && w.temperature > 16,
    day: ['Thunderstorms', 'HeavyRainLightning'],
    night: ['Thunderstorms', 'HeavyRainLightning'],
  },
  {
    sky: 'rain',
    applies: (w) => w.precipitationType === 'rain' && w.precipitation > 0.55,
    day: ['Heavy rain', 'HeavyRain'],
    night: ['Heavy rain', 'HeavyRain'],
  },
  {
    sky: 'rain',
    applies: (w) => w.precipitationType === 'rain' && w.precipitation > 0.22,
    day: ['Rain', 'Rain'],
    night: ['Rain', 'Rain'],
  },
  {
    sky: 'rain',
    applies: (w) => w.precipitationType === 'rain' && w.cloudCover < 0.8,
    day: ['Light showers', 'SprinkleDay'],
    night: ['Light showers', 'SprinkleNight'],
  },
  {
    sky: 'rain',
    applies: (w) => w.precipitationType === 'rain',
    day: ['Light rain', 'Drizzle'],
    night: ['Light rain', 'Drizzle'],
  },
  {
    sky: 'snow',
    applies: (w) => w.precipitationType === 'snow' && w.precipitation > 0.5,
    day: ['Heavy snow', 'Snow'],
    night: ['Heavy snow', 'Snow'],
  },
  {
    sky: 'snow',
    applies: (w) => w.precipitationType === 'snow' && w.precipitation > 0.15,
    day: ['Snow', 'Snow'],
    night: ['Snow', 'Snow'],
  },
  {
    sky: 'snow',
    applies: (w) => w.precipitationType === 'snow',
    day: ['Snow flurries', 'PartlyFlurries'],
    night: ['Snow flurries', 'PartlyNightFlurries'],
  },
  {
    sky: 'snow',
    applies: (w) => w.precipitationType === 'sleet',
    day: ['Sleet', 'Sleet'],
    night: ['Sleet', 'Sleet'],
  },
  { sky: 'fog', applies: (w) => w.fog > 0.5, day: ['Fog', 'FogDay'], night: ['Fog', 'FogNight'] },
  {
    sky: 'cloudy',
    applies: (w) => w.wind > 11 && w.cloudCover > 0.6,
    day: ['Windy', 'WindCloudDay'],
    night: ['Windy', 'WindCloudNight'],
  },
  {
    sky: 'clear',
    applies: (w) => w.temperature > 37 && w.cloudCover < 0.4,
    day: ['Very hot', 'Hot'],
    night: ['Hot', 'Night'],
  },
  { sky: 'clear', applies: (w) => w.cloudCover < 0.15, day: ['Sunny', 'Sun'], night: ['Clear', 'Night'] },
  {
    sky: 'partly',
    applies: (w) => w.cloudCover < 0.4,
    day: ['Mostly sunny', 'PartlySunny'],
    night: ['Mostly clear', 'PartlyCloudyNight'],
  },
  {
    sky: 'partly',
    applies: (w) => w.cloudCover < 0.65,
    day: ['Partly sunny', 'IntermittentCloudsSunny'],
    night: ['Partly cloudy', 'IntermittentCloudsNight'],
  },
  {
    sky: 'cloudy',
    applies: (w) => w.cloudCover < 0.85,
    day: ['Mostly cloudy', 'CloudDay'],
    night: ['Mostly cloudy', 'MostlyCloudyNight'],
  },
  { sky: 'cloudy', applies: () => true, day: ['Cloudy', 'Cloud'], night: ['Cloudy', 'Cloud'] },
];

/** The sun's upper edge is above the horizon. */
export const isDaylight = (weather: Weather) => weather.sunElevationDegrees > -0.833;

export function conditionOf(weather: Weather, isDay = isDaylight(weather)) {
  const condition = conditions.find(({ applies }) => applies(weather))!;
  const [text, icon] = isDay ? condition.day : condition.night;
  return { text, icon, sky: condition.sky };
}
