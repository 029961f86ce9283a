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

/** The index that the user selected on this tab; until then and on a new day, the hour nearest to the current time. */
export function useHourSelection(points: readonly HourlyBarPoint[], day: ConditionDay, nowSeconds?: number) {
  const now = useCurrentTime(nowSeconds);
  const [chosenId, choose] = useChoicePerDay<string>(day);
  const chosen = points.findIndex(({ id }) => id === chosenId);
  const select = (index: number) => choose(points[index]?.id);
  return [chosen >= 0 ? chosen : getDefaultHourlySelection(points, now), select] as const;
}
