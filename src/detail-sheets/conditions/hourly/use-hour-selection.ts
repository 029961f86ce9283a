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

/** The index that the user selected on this tab; until then, the hour nearest to the current time. */
export function useHourSelection(points: readonly HourlyBarPoint[], day: ConditionDay, nowSeconds?: number) {
  const now = useCurrentTime(nowSeconds);
  const [chosen, select] = useChoicePerDay<number>(day);
  const isValid = chosen !== undefined && chosen < points.length;
  return [isValid ? chosen : getDefaultHourlySelection(points, now), select] as const;
}
