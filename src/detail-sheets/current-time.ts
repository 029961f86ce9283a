import { useEffect, useState } from 'react';

const TICK_MS = 60_000;

const readClock = () => Date.now() / 1000;

/** The time in epoch seconds, read again every minute. Whoever passes a time gets just that. */
export function useCurrentTime(fixedTime?: number | null): number {
  const [time, setTime] = useState(readClock);
  const isFixed = typeof fixedTime === 'number';
  useEffect(() => {
    if (isFixed) return;
    const timer = setInterval(() => setTime(readClock()), TICK_MS);
    return () => clearInterval(timer);
  }, [isFixed]);
  return fixedTime ?? time;
}
