/*
 * Builds the air-quality answer for one place from an air model that is computed for an hour's
 * weather and solar hour. The US index is the root of the scales: the category, the local index
 * and the universal score are each derived from it. airAt supplies the air for now and for each
 * forecast hour, and readings turns either into the same set of fields. Pollutants, hourly
 * forecasts and summaries are functions, so their work waits until they are called.
 */
import { airOf, type Air, type PollutantKind } from '../model/air.ts';
import type { DayForecast, Hour } from '../model/forecast.ts';
import { solarHourAt } from '../model/sun.ts';
import type { Summary } from '../wording/day-summaries.ts';
import { measurement, integerText } from '../wording/measurements.ts';
import { pick } from '../wording/pick.ts';
import type { PlaceContext } from './context.ts';
import { foreground, withSource } from './readings.ts';

/**
 * The last number is the count of decimals handed to measurement. The Record type makes a new
 * PollutantKind fail to compile until it has an entry here.
 */
const pollutants: Record<
  PollutantKind,
  readonly [text: string, unit: string, unitText: string, digits: number]
> = {
  FINE_PARTICULATE_MATTER: ['Fine particles (PM2.5)', 'MICROGRAMS_PER_CUBIC_METER', 'µg/m³', 0],
  COARSE_PARTICULATE_MATTER: ['Coarse particles (PM10)', 'MICROGRAMS_PER_CUBIC_METER', 'µg/m³', 0],
  OZONE: ['Ozone (O₃)', 'PARTS_PER_BILLION', 'ppb', 0],
  NITROGEN_DIOXIDE: ['Nitrogen dioxide (NO₂)', 'PARTS_PER_BILLION', 'ppb', 0],
  CARBON_MONOXIDE: ['Carbon monoxide (CO)', 'PARTS_PER_MILLION', 'ppm', 1],
};

const category = (
  kind: string,
  rangeMinimum: number,
  rangeMaximum: number,
  levelText: string,
  descriptionText: string,
) => ({ kind: `US_EPA_${kind}`, rangeMinimum, rangeMaximum, levelText, descriptionText });

/**
 * The order matters: lookups take the first category whose rangeMaximum is not below the index, so
 * the list must ascend. Only the upper ends are compared, so 50.5 would count as Moderate although
 * that range starts at 51. The rank runs from 1 for Good to 6 for Hazardous.
 */
const usCategories = [
  category('GOOD', 0, 50, 'Good', 'Clean air. A good day to be outside.'),
  category('MODERATE', 51, 100, 'Moderate', 'Fine for most people.'),
  category(
    'UNHEALTHY_FOR_SENSITIVE_GROUPS',
    101,
    150,
    'Unhealthy for sensitive groups',
    'Take it easy if your lungs are sensitive.',
  ),
  category('UNHEALTHY', 151, 200, 'Unhealthy', 'Keep exercise short and indoors.'),
  category('VERY_UNHEALTHY', 201, 300, 'Very unhealthy', 'Stay inside and close the windows.'),
  category('HAZARDOUS', 301, 500, 'Hazardous', 'Avoid any time outdoors.'),
].map((each, position) => ({ ...each, rank: position + 1 }));

const usIndex = {
  kind: 'US_EPA',
  nameText: 'US EPA',
  scaleMinimum: 0,
  scaleMaximum: 500,
  categories: usCategories,
};

type LocalIndex = {
  kind: string;
  nameText: string;
  scaleMinimum: number;
  scaleMaximum: number;
  /**
   * Converts a US index to the local scale without an upper limit; localAqi applies scaleMaximum
   * afterwards.
   */
  fromUsAqi: (usValue: number) => number;
};

/** Countries with an air-quality index of their own. */
const localIndexes: Readonly<Record<string, LocalIndex>> = {
  GB: {
    kind: 'GB_DAQI',
    nameText: 'UK DAQI',
    scaleMinimum: 1,
    scaleMaximum: 10,
    // A US index of 90 gives 90 / 18 + 1 = 6. Above 162 the result passes 10 and localAqi cuts it
    // off.
    fromUsAqi: (us) => us / 18 + 1,
  },
  CA: {
    kind: 'CA_AQHI',
    nameText: 'AQHI',
    scaleMinimum: 1,
    scaleMaximum: 10,
    // A US index of 60 gives 60 / 20 + 1 = 4, and the cap of 10 takes effect above 180.
    fromUsAqi: (us) => us / 20 + 1,
  },
  IN: {
    kind: 'IN_NAQI',
    nameText: 'India NAQI',
    scaleMinimum: 0,
    scaleMaximum: 500,
    fromUsAqi: (us) => us * 0.9,
  },
  CN: {
    kind: 'CN_AQI',
    nameText: 'China AQI',
    scaleMinimum: 0,
    scaleMaximum: 500,
    fromUsAqi: (us) => us * 0.8,
  },
};

/**
 * Null means that the country has no entry in localIndexes, and callers must handle it. Only the
 * top is capped, because at a US index of 0 each formula already yields its scaleMinimum.
 */
function localAqi({ place }: PlaceContext, air: Air) {
  const local = localIndexes[place.countryCode];
  if (!local) return null;
  return measurement(Math.min(local.scaleMaximum, local.fromUsAqi(air.index)), local.kind, local.nameText);
}

/** The universal scale is inverted: 100 is the cleanest air. */
const universalLevels = [
  [80, 'EXCELLENT', 'positive', 'The air is as clean as it gets.'],
  [60, 'GOOD', 'positive', 'Clean air. A good day to be outside.'],
  [40, 'MODERATE', 'warning', 'Fine for most people.'],
  [20, 'LOW', 'warning', 'Take it easy outside today.'],
  [-Infinity, 'POOR', 'alert', 'Stay inside if you can.'],
] as const;

/**
 * The solar hour follows from the longitude, not from the place's time zone.
 */
function airAt({ place }: PlaceContext, { time, weather }: Hour) {
  const solarHour = solarHourAt(place.longitude, time);
  return airOf(place, time, solarHour, weather);
}

/**
 * The part shared by current conditions and forecast hours. localReading is null where the country
 * has no index of its own, and category is undefined for an index above 500.
 */
function readings(context: PlaceContext, air: Air) {
  const local = localAqi(context, air);
  return {
    reading: {
      aqi: measurement(air.index, 'US_EPA_AQI', 'US EPA'),
      category: usCategories.find(({ rangeMaximum }) => air.index <= rangeMaximum),
      dominantPollutantKind: air.dominant,
    },
    localReading: local && { aqi: local },
    pollutants: () =>
      Object.entries(pollutants).map(([kind, [kindText, unit, unitText, digits]]) => ({
        kind,
        kindText,
        concentration: measurement(air.concentrations[kind as PollutantKind], unit, unitText, digits),
      })),
  };
}

/**
 * Judges the day by its worst hour: a peak of 120 gives the headline "Unhealthy for sensitive
 * groups at times". Adding the day's index to the seed lets neighbouring days get different
 * wordings. The peak must not exceed 500, or no category is found and the destructuring throws.
 */
function daySummary(day: DayForecast, context: PlaceContext): Summary {
  const indexes = day.hours.map((hour) => airAt(context, hour).index);
  const highest = Math.max(...indexes);
  const { levelText, descriptionText } = usCategories.find(({ rangeMaximum }) => highest <= rangeMaximum)!;
  const headlineText =
    highest <= 50
      ? pick(['Clean air all day', 'Fresh air from dawn to dusk'], context.seed + day.index)
      : `${levelText} at times`;
  return {
    headlineText,
    descriptionText: `The index reaches ${integerText(highest)} at its highest. ${descriptionText}`,
  };
}

const LAST_AIR_DAY = 3;

export function airQuality(context: PlaceContext) {
  const { forecast, clock, place, epochSeconds } = context;
  const air = airAt(context, { time: forecast.observedAt, weather: forecast.now });
  // An index of 100 gives 100 - 45 = 55, which is MODERATE. Above 222 the score would turn
  // negative, so it stays at 0.
  const universal = Math.max(0, 100 - air.index * 0.45);
  // The levels descend, so the first threshold that is reached is the right one; -Infinity makes
  // sure that one matches.
  const [, level, color, descriptionText] = universalLevels.find(([from]) => universal >= from)!;
  return {
    source: { partner: 'ZARVO_AIR', partnerText: 'Zarvo Air Watch' },
    index: usIndex,
    localIndex: localIndexes[place.countryCode] ?? null,
    conditions: {
      level,
      colorToken: foreground(color),
      descriptionText,
      universalAqi: measurement(universal, 'UNIVERSAL_AQI', 'UAQI'),
      localAqi: localAqi(context, air) ?? measurement(air.index, 'US_EPA_AQI', 'US EPA'),
      ...readings(context, air),
    },
    forecasts: {
      hourly: () => ({
        days: forecast.days(0, LAST_AIR_DAY).map((day) => ({
          dayStartTime: day.start,
          dayEndTime: day.end,
          summary: () => withSource(daySummary(day, context), context),
          hours: () =>
            day.hours.map((hour) => ({
              forecastTime: hour.time,
              timeText: clock.hour(hour.time),
              observed: hour.time + 3600 <= epochSeconds,
              ...readings(context, airAt(context, hour)),
            })),
        })),
      }),
    },
  };
}
