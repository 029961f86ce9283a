/*
 * Issues the alerts of a place: the number comes from the place's traits, the kinds from the
 * forecast. Each kind is scored against the next 24 hours, the list is sorted by score, and the
 * top entries become alerts. The position in that ranking then decides an alert's end time,
 * severity and description length. The title and count texts are derived from the resulting list.
 */
import type { Hour } from '../model/forecast.ts';
import type { Weather } from '../model/weather.ts';
import type { PlaceContext } from './context.ts';
import { foreground } from './readings.ts';

type AlertKind = {
  title: string;
  description: string;
  /** Scores how well the weather justifies the alert; the highest scores of the next day are issued */
  score: (weather: Weather) => number;
};

/**
 * Scores only rank the kinds; there is no threshold, so a place with alerts gets its full number
 * even in mild weather. Dry, fog-free air at 20 degrees with gusts of 4 ranks surf (0.3) first,
 * small craft (0.25) second and wind (4 / 20 = 0.2) third. The sort is stable, so on a tie the
 * kind listed earlier wins.
 */
const kinds: readonly AlertKind[] = [
  {
    title: 'Winter storm warning',
    description: 'Heavy snow and wind make travel difficult. Stay home if you can, and keep warm.',
    // The added 1 puts even light snow above the frost score of 0.9.
    score: (w) => (w.precipitationType === 'snow' ? 1 + w.precipitation : 0),
  },
  {
    title: 'Flood watch',
    description:
      'Heavy rain may flood low roads, underpasses and small streams. Never drive through standing water.',
    score: (w) => (w.precipitationType === 'rain' ? 1 + w.precipitation : 0),
  },
  {
    title: 'Heat advisory',
    description: 'Drink plenty of water, rest in the shade and look in on older neighbours.',
    // Starts above 1.1, since the limit of 33 is divided by 30; a feelsLike of 36 scores 1.2.
    score: (w) => (w.feelsLike > 33 ? w.feelsLike / 30 : 0),
  },
  {
    title: 'Frost advisory',
    description: 'Cover tender plants, bring pets inside and expect slippery paths.',
    score: (w) => (w.temperature < 1 ? 0.9 : 0),
  },
  {
    title: 'Wind advisory',
    description: 'Gusts may break branches and tip over loose things. Secure what stands outside.',
    // Unbounded, so strong gusts outrank moderate rain or snow: 40 scores 2.
    score: (w) => w.gust / 20,
  },
  {
    title: 'Dense fog advisory',
    description: 'The view may drop to a few steps. Slow down and use low beams.',
    score: (w) => w.fog,
  },
  {
    title: 'High surf advisory',
    description: 'Large waves and strong currents. Stay out of the water and off the rocks.',
    // A constant that does not depend on the weather, so this kind fills a place when little else
    // applies.
    score: () => 0.3,
  },
  {
    title: 'Small craft advisory',
    description: 'Rough water for small boats. Wait for a calmer day if you are new to sailing.',
    score: () => 0.25,
  },
];

/**
 * Indexed by rank when there are several alerts; a lone alert takes the middle entry, ORANGE.
 */
const severities = [
  { severity: 'RED', colorToken: foreground('alert') },
  { severity: 'ORANGE', colorToken: foreground('warning') },
  { severity: 'YELLOW', colorToken: foreground('warning') },
];

const SOURCE_TEXT = 'Zarvo Warning Center';

const SAFETY_ADVICE = [
  'Conditions can change quickly and may be worse near the coast, along rivers and on open ground. Roads, bridges and public transport may close at short notice, and power may fail for several hours.',
  'Before it begins, charge your phone, fill some bottles with water, and keep a flashlight, medicines and important papers within reach. Agree with your family on where to meet if you cannot call each other.',
  'While it lasts, put off any trip that can wait. If you must go out, tell someone your route, allow extra time and keep away from fallen trees and power lines.',
  'Follow the instructions of local officials, and leave at once if you are told to. Call the emergency number only when a life is in danger. This alert will be updated as the situation develops.',
];

/** Of several alerts the first has a description long enough to scroll, and the third has none. */
function describe({ description }: AlertKind, position: number, count: number): string | null {
  if (count > 1 && position === 0) return [description, ...SAFETY_ADVICE].join('\n\n');
  return position === 2 ? null : description;
}

/**
 * One matching hour is enough, because the peak counts and not the average. The hours must not be
 * empty, or the result is -Infinity.
 */
const highestScore = (hours: readonly Hour[], kind: AlertKind) =>
  Math.max(...hours.map(({ weather }) => kind.score(weather)));

/** Only a few special places have alerts, always the same number, chosen to fit the weather. */
export function alerts(context: PlaceContext) {
  const { place, forecast, clock } = context;
  const count = place.traits.alerts ?? 0;
  const today = forecast.day(0);
  const tomorrowMorning = forecast.day(1).start + 6 * 3600;
  // The start of the hour before the current one: at 14:20 this is 13:00. It relies on today
  // having an hour that has already begun.
  const hourAgo = today.hours.findLast(({ time }) => time <= context.epochSeconds)!.time - 3600;
  /** With several alerts, one has an open end and one has just ended. */
  const ends = [tomorrowMorning, 0, hourAgo];
  const dayAndTime = (time: number) => `${clock.shortWeekday(time)} ${clock.time(time)}`;
  // Without alerts no forecast hours are fetched and the scoring below is skipped.
  const hours = count > 0 ? forecast.nextHours(24) : [];

  const active = kinds
    .map((kind) => ({ kind, score: count > 0 ? highestScore(hours, kind) : 0 }))
    .toSorted((a, b) => b.score - a.score)
    .slice(0, count)
    .map(({ kind }, position) => {
      // An end of 0 stands for an open end and must not be formatted as a time, hence the null
      // text below. The id appends the rank to the woeid: 1389 gives 13891, 13892 and 13893.
      const endTime = ends[position]!;
      return {
        id: String(place.woeid * 10 + position + 1),
        titleText: kind.title,
        sourceText: SOURCE_TEXT,
        affectedAreasText: [place.name, null, place.region],
        startTimeText: dayAndTime(today.start - 6 * 3600),
        endTime,
        endTimeText: endTime === 0 ? null : dayAndTime(endTime),
        descriptionText: describe(kind, position, count),
        ...severities[count === 1 ? 1 : position]!,
      };
    });

  // Undefined when the place has no alerts, which leaves colorToken null.
  const [first] = active;
  return {
    titleText:
      active.length === 1
        ? `${first!.titleText} until ${clock.hour(tomorrowMorning)}`
        : `${count} weather alerts`,
    countText: active.length === 1 ? '1 alert' : `${count} alerts`,
    sourceText: SOURCE_TEXT,
    colorToken: first?.colorToken ?? null,
    active,
  };
}
