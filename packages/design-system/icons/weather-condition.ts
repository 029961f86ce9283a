const iconNames = {
  'sun.max.fill': 'Sun',
  'cloud.fill': 'Cloud',
  'cloud.sun.fill': 'PartlySunny',
  'cloud.rain.fill': 'Rain',
  'cloud.snow.fill': 'Snow',
  'cloud.fog.fill': 'Fog',
  'bolt.fill': 'Lightning',
} as const;

type WeatherSymbol = keyof typeof iconNames;

/** The first match wins, so severe weather comes first. */
const rules: [words: RegExp, symbol: WeatherSymbol][] = [
  [/thunder|storm|lightning/, 'bolt.fill'],
  [/snow|sleet|blizzard|wintry/, 'cloud.snow.fill'],
  [/fog|mist|haze/, 'cloud.fog.fill'],
  [/rain|shower|drizzle/, 'cloud.rain.fill'],
  [/partly|mostly sunny|fair/, 'cloud.sun.fill'],
  [/cloud|overcast/, 'cloud.fill'],
];

/** The symbol of an English description of the weather. */
export function conditionDescriptionToSymbol(description: string): WeatherSymbol {
  const text = description.toLowerCase();
  return rules.find(([words]) => words.test(text))?.[1] ?? 'sun.max.fill';
}

/** The multicolour icon of a symbol. */
export const getWeatherIconName = (symbol: string) =>
  Object.hasOwn(iconNames, symbol) ? iconNames[symbol as WeatherSymbol] : undefined;
