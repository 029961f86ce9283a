/*
 * Reports how many widgets are placed, and logs an event when the total differs from the one last
 * stored. The hook queues a report on mount and on every return to the foreground. A report reads
 * the counts from the native side, sends the total as a session and a user property, and compares
 * the counts with the stored record while replacing it. That record links one report to the next,
 * also across restarts.
 */
import { useEffect } from 'react';
import { logCustomEvent } from '@/analytics';
import { enableAnalyticsCollection } from '@/core/analytics-collection';
import { config } from '@/core/config';
import { storedRecord } from '@/core/storage/versioned-payload';
import { addSessionProperty, logHandledError } from '@/core/telemetry';
import { setUserProperty } from '@packages/platform/analytics';
import { isRecord } from '@packages/platform/is-record';
import { onReturnToForeground } from '@packages/platform/return-to-foreground';
import { createSerialQueue } from '@packages/platform/serial-queue';
import { isWidgetBridgeAvailable, readPlacedWidgetCountsBySize } from './widget-bridge';

/** The size names are the native side's. */
type CountsBySize = Record<string, number>;
type StoredWidgetCount = { countsBySize: CountsBySize };

export type WidgetCountChange = {
  eventDescription: 'widget_added' | 'widget_removed';
  /** Only when exactly one size changed. */
  widgetSize?: string;
};

const countRecord = storedRecord<StoredWidgetCount>({
  key: config.widgetCountStorageKey,
  version: config.widgetCountStorageVersion,
  // A record that fails this check counts as none. It also keeps text out of the sum, where 0 +
  // '1' would give '01'.
  hasValidFields: ({ countsBySize }) =>
    isRecord(countsBySize) && Object.values(countsBySize).every((count) => typeof count === 'number'),
});

const total = (counts: CountsBySize) => Object.values(counts).reduce((sum, count) => sum + count, 0);

/** Null when the total is the same, also when a widget was resized. */
export function widgetCountChange(previous: CountsBySize, next: CountsBySize): WidgetCountChange | null {
  const difference = total(next) - total(previous);
  if (difference === 0) return null;
  const eventDescription = difference > 0 ? 'widget_added' : 'widget_removed';
  // Keys of both sides are needed, since a size may be present on only one. From 2x2: 2 to 2x2: 1,
  // 4x2: 2 the total grows by one, but two sizes differ, so the event names neither.
  const changedSizes = Object.keys({ ...previous, ...next }).filter(
    (size) => (previous[size] ?? 0) !== (next[size] ?? 0),
  );
  return changedSizes.length === 1 ? { eventDescription, widgetSize: changedSizes[0] } : { eventDescription };
}

const reportFailure = (error: unknown, stage: string) =>
  logHandledError(error, { feature: 'widget-count', stage });

/** The event is logged only once the new counts are stored, or the next report would log it again. */
async function logChange(countsBySize: CountsBySize) {
  // Follows the step in progress, so that the single catch below can name it.
  let stage = 'read_stored';
  try {
    const stored = await countRecord.read();
    stage = 'write_stored';
    // Written even when there is no earlier record or no change: the first record is what the next
    // report compares with. If the read throws, this is skipped and the old counts stay.
    await countRecord.write({ countsBySize });
    const change = stored && widgetCountChange(stored.countsBySize, countsBySize);
    if (!change) return;
    logCustomEvent({
      zEventDescription: change.eventDescription,
      zModuleName: 'widget',
      ...(change.widgetSize !== undefined && { zWidgetSize: change.widgetSize }),
    });
  } catch (error) {
    reportFailure(error, stage);
  }
}

async function runReport() {
  // A failed read ends the report. Treated as no widgets, it would be logged as a removal. An
  // empty result is not a failure and goes on with a total of 0.
  const countsBySize = await readPlacedWidgetCountsBySize().catch((error: unknown) => {
    reportFailure(error, 'read_count');
    return null;
  });
  if (!countsBySize) return;
  const countText = String(total(countsBySize));
  addSessionProperty('widget_count', countText, false);
  await enableAnalyticsCollection();
  // Each branch handles its own failure, so a rejected user property does not end the wait for the
  // event.
  await Promise.all([
    setUserProperty('zWidgetCount', countText).catch((error: unknown) =>
      reportFailure(error, 'set_user_property'),
    ),
    logChange(countsBySize),
  ]);
}

const enqueue = createSerialQueue();

/** Reports run one at a time, so that each compares with the record that the one before it stored. Never rejects. */
export const reportWidgetCount = (): Promise<void> => enqueue(runReport);

export function useWidgetCountReporting() {
  useEffect(() => {
    if (!isWidgetBridgeAvailable()) return;
    void reportWidgetCount();
    // What this returns becomes the cleanup of the effect.
    return onReturnToForeground(() => void reportWidgetCount());
  }, []);
}
