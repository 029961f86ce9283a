import { useSyncExternalStore } from 'react';
import { onClockTick } from '@packages/platform/clock-tick';
import { useUses24HourClock } from '@packages/platform/localization';
import { formatInstant } from './format-instant';
import { useCurrentLanguage } from './use-translation';

export type LocalizedTimeOptions = {
  /** An IANA zone; the device's own when absent. */
  timeZone?: string;
  /** The language's own convention when absent. */
  uses24HourClock?: boolean;
};

const MINUTE_MS = 60_000;
const CLOCK_TICK_MS = 15_000;

/** Undefined in a zone that `Intl` does not know: falling back to the device's zone would show a wrong time. */
export function formatLocalizedTime(
  time: Date | number,
  language?: string,
  { timeZone, uses24HourClock }: LocalizedTimeOptions = {},
): string | undefined {
  // "h23" rather than `hour12: false`, which shows midnight as 24:00.
  const hourCycle = uses24HourClock === undefined ? undefined : uses24HourClock ? 'h23' : 'h12';
  return formatInstant(time, { hour: 'numeric', minute: '2-digit', hourCycle }, { language, timeZone });
}

/** The time of day in the current language, following the device's 12- or 24-hour setting. */
export function useLocalizedTimeFormat(
  time: Date | number | null | undefined,
  options?: LocalizedTimeOptions,
): string | undefined {
  const language = useCurrentLanguage();
  const deviceUses24HourClock = useUses24HourClock() ?? undefined;
  if (time === null || time === undefined) return undefined;
  return formatLocalizedTime(time, language, {
    timeZone: options?.timeZone,
    uses24HourClock: options?.uses24HourClock ?? deviceUses24HourClock,
  });
}

const currentMinute = () => Math.floor(Date.now() / MINUTE_MS);

const subscribe = (listener: () => void) => onClockTick(listener, CLOCK_TICK_MS);

/** The current time of day. Re-renders when the minute changes, not on every tick. */
export function useLocalizedClock(options: LocalizedTimeOptions | null | undefined): string | undefined {
  const minute = useSyncExternalStore(subscribe, currentMinute);
  return useLocalizedTimeFormat(options ? minute * MINUTE_MS : undefined, options ?? undefined);
}
