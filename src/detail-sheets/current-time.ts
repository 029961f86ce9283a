import { useEffect, useState } from 'react';

const TICK_MS = 60_000;

const readClock = () => Date.now() / 1000;

/** The time in epoch seconds, updated every minute. Passing `nowSeconds` fixes it and starts no timer. */
export function useCurrentTime(nowSeconds?: number | null): number {
  const [time, setTime] = useState(readClock);
  const isFixed = typeof nowSeconds === 'number';
  useEffect(() => {
    if (isFixed) return;
    const timer = setInterval(() => setTime(readClock()), TICK_MS);
    return () => clearInterval(timer);
  }, [isFixed]);
  return nowSeconds ?? time;
}
