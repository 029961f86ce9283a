import { useEffect, useEffectEvent, useRef } from 'react';

type DayRolloverOptions = {
  /** Null while the day is not on screen. */
  locationKey: string | null;
  /** The end of the day that contains `now`, in epoch seconds. */
  dayEndTime: number | null | undefined;
  now: number;
  onRollover: () => void;
};

/** Calls back once, at the first tick after the day on screen has ended; never on opening or a change of place. */
export function useDayRollover({ locationKey, dayEndTime, now, onRollover }: DayRolloverOptions) {
  const mark = useRef<{ locationKey: string; dayEndTime: number }>(null);
  const rollOver = useEffectEvent(onRollover);
  useEffect(() => {
    const previous = mark.current;
    mark.current = locationKey !== null && dayEndTime != null ? { locationKey, dayEndTime } : null;
    if (previous?.locationKey === locationKey && now >= previous.dayEndTime) rollOver();
  }, [locationKey, dayEndTime, now]);
}
