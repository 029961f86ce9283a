import type { ConditionDay } from '../../condition-types';
import { isFiniteNumber, type OptionalNumber } from '../../numbers';

/** In epoch seconds; the end is exclusive. */
type ForecastDay = { dayStartTime?: OptionalNumber; dayEndTime?: OptionalNumber };

/** Finds the day by the clock, not by position. Tomorrow must start exactly where today ends. */
export function getAirQualityDay<Day extends ForecastDay>(
  days: readonly (Day | null)[],
  day: ConditionDay,
  nowSeconds: number,
): Day | undefined {
  const startOf = (one: Day | null) => one?.dayStartTime ?? NaN;
  const today =
    days.findLast((one) => startOf(one) <= nowSeconds && nowSeconds < (one?.dayEndTime ?? NaN)) ?? undefined;
  if (day === 'today') return today;
  const [next] = days
    .filter((one) => startOf(one) > nowSeconds)
    .sort((one, other) => startOf(one) - startOf(other));
  const followsToday = !today || startOf(next ?? null) === today.dayEndTime;
  return (followsToday && next) || undefined;
}

type Category = { rank?: OptionalNumber; rangeMinimum?: OptionalNumber; rangeMaximum?: OptionalNumber };
type Index = { scaleMaximum?: OptionalNumber; categories?: readonly (Category | null)[] | null };
type Hour = { reading?: { aqi?: { value?: OptionalNumber } | null } | null } | null;

const isComplete = (category: Category | null): category is { [Name in keyof Category]-?: number } =>
  [category?.rank, category?.rangeMinimum, category?.rangeMaximum].every(Number.isFinite);

/**
 * `maximum` is the top of the y-axis, one category above the day's worst reading. `anchor` is the value of the
 * second guide line, the upper bound of the category below that reading.
 */
export function getAirQualityAxisDomain(
  { scaleMaximum, categories }: Index,
  hours: readonly Hour[],
): { maximum: number; anchor: number | null } {
  if (!isFiniteNumber(scaleMaximum) || scaleMaximum <= 0) return { maximum: 100, anchor: null };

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

/** The best-known pollutants, in display order. All others follow in response order. */
const LEADING_POLLUTANTS = [
  'FINE_PARTICULATE_MATTER',
  'OZONE',
  'COARSE_PARTICULATE_MATTER',
  'CARBON_MONOXIDE',
];

export function orderedPollutants<Pollutant extends { kind?: string | null }>(reading: {
  pollutants?: readonly (Pollutant | null)[] | null;
}): Pollutant[] {
  const rankOf = ({ kind }: Pollutant) => {
    const rank = LEADING_POLLUTANTS.indexOf(kind ?? '');
    return rank === -1 ? LEADING_POLLUTANTS.length : rank;
  };
  const pollutants = reading.pollutants?.filter((pollutant) => pollutant !== null) ?? [];
  return pollutants.sort((one, other) => rankOf(one) - rankOf(other));
}
