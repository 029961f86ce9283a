import { useEffect, useState } from 'react';
import { onClockTick } from '@packages/platform/clock-tick';

const readClock = () => Date.now() / 1000;

/** The time in epoch seconds, updated every minute. Passing `nowSeconds` fixes it and starts no timer. */
export function useCurrentTime(nowSeconds?: number | null): number {
  const [time, setTime] = useState(readClock);
  const isFixed = typeof nowSeconds === 'number';
  useEffect(() => {
    if (!isFixed) return onClockTick(() => setTime(readClock()));
  }, [isFixed]);
  return nowSeconds ?? time;
}
