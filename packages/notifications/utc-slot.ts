const MINUTES_PER_DAY = 1440;
const SLOT_MINUTES = 15;

/** The zone's offset from UTC in minutes, up to whole days. */
function currentOffset(timeZone: string): number {
  const now = new Date();
  const clock = new Intl.DateTimeFormat('en-US', {
    timeZone,
    hour: 'numeric',
    minute: 'numeric',
    hour12: false,
  });
  const parts = clock.formatToParts(now);
  const read = (type: 'hour' | 'minute') => Number(parts.find((part) => part.type === type)?.value ?? 0);
  return (read('hour') - now.getUTCHours()) * 60 + read('minute') - now.getUTCMinutes();
}

/** The quarter hour in UTC in which a local time falls, under the zone's offset at this moment. */
export function deriveUtcSlot(localHour: number, localMinute: number, timeZone: string) {
  const minutes = localHour * 60 + localMinute - currentOffset(timeZone);
  const minuteOfDay = ((minutes % MINUTES_PER_DAY) + MINUTES_PER_DAY) % MINUTES_PER_DAY;
  const slot = minuteOfDay - (minuteOfDay % SLOT_MINUTES);
  return { utc_hour: Math.floor(slot / 60), utc_minute: slot % 60 };
}
