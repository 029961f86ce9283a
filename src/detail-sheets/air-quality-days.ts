import type { ConditionDay } from './condition-types';

type OptionalNumber = number | null | undefined;

/** A day of the air-quality forecast, from its start up to the start of the next, in epoch seconds. */
type ForecastDay = { dayStartTime?: OptionalNumber; dayEndTime?: OptionalNumber };

/** The forecast of today or tomorrow. Tomorrow must follow today without a gap. */
export function getAirQualityDay<Day extends ForecastDay>(
  days: readonly (Day | null)[],
  day: ConditionDay,
  now: number,
): Day | undefined {
  const startOf = (one: Day | null) => one?.dayStartTime ?? NaN;
  const today = days.findLast((one) => startOf(one) <= now && now < (one?.dayEndTime ?? NaN)) ?? undefined;
  if (day === 'today') return today;
  const [next] = days.filter((one) => startOf(one) > now).sort((one, other) => startOf(one) - startOf(other));
  const isNextToToday = !today || startOf(next ?? null) === today.dayEndTime;
  return (isNextToToday && next) || undefined;
}

type Category = { rank?: OptionalNumber; rangeMinimum?: OptionalNumber; rangeMaximum?: OptionalNumber };
type Index = { scaleMaximum?: OptionalNumber; categories?: readonly (Category | null)[] | null };
type Hour = { reading?: { aqi?: { value?: OptionalNumber } | null } | null } | null;

const isComplete = (category: Category | null): category is { [Name in keyof Category]-?: number } =>
  [category?.rank, category?.rangeMinimum, category?.rangeMaximum].every(Number.isFinite);

/**
 * The top of a day's chart, one category above the worst reading, and the value of the line drawn across it, where
 * the category below that reading ends.
 */
export function getAirQualityAxisDomain(
  { scaleMaximum, categories }: Index,
  hours: readonly Hour[],
): { maximum: number; anchor: number | null } {
  if (!scaleMaximum || !Number.isFinite(scaleMaximum) || scaleMaximum < 0)
    return { maximum: 100, anchor: null };

  const ranked = (categories ?? []).filter(isComplete).sort((one, other) => one.rank - other.rank);
  const last = ranked.length - 1;
  const positionOf = (value: number) =>
    ranked.findIndex(
      ({ rangeMinimum, rangeMaximum }, position) =>
        value >= rangeMinimum && (value <= rangeMaximum || position === last),
    );
  const top = Math.max(-1, ...hours.map((hour) => positionOf(hour?.reading?.aqi?.value ?? NaN)));
  if (top === -1) return { maximum: scaleMaximum, anchor: null };

  const { rangeMaximum: above } = ranked[Math.min(top + 1, last)]!;
  const { rangeMaximum: below } = ranked[Math.max(top - 1, 0)]!;
  return { maximum: Math.min(scaleMaximum, above), anchor: below > 0 && below < scaleMaximum ? below : null };
}

/** The pollutants that most people know come first. */
const firstPollutants = ['FINE_PARTICULATE_MATTER', 'OZONE', 'COARSE_PARTICULATE_MATTER', 'CARBON_MONOXIDE'];

export function orderedPollutants<Pollutant extends { kind?: string | null }>(reading: {
  pollutants?: readonly (Pollutant | null)[] | null;
}): Pollutant[] {
  const placeOf = ({ kind }: Pollutant) => {
    const place = firstPollutants.indexOf(kind ?? '');
    return place === -1 ? firstPollutants.length : place;
  };
  const pollutants = reading.pollutants?.filter((pollutant) => pollutant !== null) ?? [];
  return pollutants.sort((one, other) => placeOf(one) - placeOf(other));
}
