import { useEffect, useEffectEvent } from 'react';
import { useRetries } from '@/core/use-retries';
import { type DatedDay, dropEndedDays, hasEndedDays } from './ended-days';

/** Refetches a forecast whose first day has ended: at once, and again until one arrives that begins today. */
export function useDayRollover(hasEnded: boolean, refetch: () => void) {
  const onEnd = useEffectEvent(refetch);
  useEffect(() => {
    if (hasEnded) onEnd();
  }, [hasEnded]);
  useRetries(hasEnded, refetch);
}

/** The days from today on, also while a forecast that begins today is still missing. */
export function useUpcomingDays<Day extends DatedDay>(
  days: readonly Day[] | null | undefined,
  now: number,
  refetch: () => Promise<unknown>,
): readonly Day[] {
  useDayRollover(hasEndedDays(days, now), () => void refetch());
  return dropEndedDays(days, now);
}
