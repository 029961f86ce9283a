import { useState } from 'react';
import type { ConditionDay } from '../../condition-types';
import { useCurrentTime } from '../../current-time';
import { getDefaultHourlySelection, type HourlyBarPoint } from '../../hourly-chart/hourly-points';

/** Remembers one choice for each day tab. */
export function useChoicePerDay<Choice>(day: ConditionDay) {
  const [choices, setChoices] = useState<Partial<Record<ConditionDay, Choice>>>({});
  const choose = (choice: Choice | undefined) => setChoices((others) => ({ ...others, [day]: choice }));
  return [choices[day], choose] as const;
}

/**
 * The position that the user selected on this tab, which stays the same when a new day begins; until then, the hour
 * nearest to the current time.
 */
export function useHourSelection(points: readonly HourlyBarPoint[], day: ConditionDay, nowSeconds?: number) {
  const now = useCurrentTime(nowSeconds);
  const [selected, select] = useChoicePerDay<number>(day);
  const isInRange = selected !== undefined && selected < points.length;
  return [isInRange ? selected : getDefaultHourlySelection(points, now), select] as const;
}
