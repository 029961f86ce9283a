/** The names of the multicolour icons. */
// oxfmt-ignore
export const svgGlyphNames = [
  'Cloud', 'CloudDay', 'CloudNight', 'Cold', 'CrescentMoon', 'Dreary', 'Drizzle', 'Dusk', 'Eclipse', 'FirstQuarter',
  'Fog', 'FogDay', 'FogNight', 'FullMoon', 'HalfSun', 'HazeDay', 'HazeNight', 'HeavyRain', 'HeavyRainDay',
  'HeavyRainLightning', 'HeavyRainLightningDay', 'HeavyRainLightningNight', 'HeavyRainNight', 'Hot', 'Hurricane',
  'Ice', 'IntermittentCloudsNight', 'IntermittentCloudsSunny', 'Lightning', 'LightningDay', 'LightningNight',
  'MostlyCloudyNight', 'Night', 'PartlyCloudyNight', 'PartlyFlurries', 'PartlyNightFlurries', 'PartlySunny', 'Rain',
  'RainDay', 'RainNight', 'Sleet', 'Snow', 'SnowDay', 'SnowNight', 'Snowflake', 'SprinkleDay', 'SprinkleNight', 'Sun',
  'Sunrise', 'Sunset', 'ThirdQuarter', 'Tornado', 'WaningCrescent', 'WaningGibbous', 'WaxingCrescent',
  'WaxingGibbous', 'Wind', 'WindCloud', 'WindCloudDay', 'WindCloudNight', 'ZarvoTrevikFinance',
  'ZarvoTrevikFinanceGradient', 'ZarvoTrevikIcon', 'ZarvoTrevikIconGradient',
] as const;

export type MulticolorIconName = (typeof svgGlyphNames)[number];
