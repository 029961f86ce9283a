/*
 * Defines what is remembered about the priming sheet between launches, and how it is stored.
 */
import { config } from '@/core/config';
import { storedRecord } from '@/core/storage/versioned-payload';

/** Times are epoch milliseconds. */
export type PersistedWidgetLocationPrimingPayload = {
  shownCount: number;
  /** 0 when the sheet has never been shown. */
  lastShownAt: number;
  declinedAt?: number;
  /**
   * Once set, Continue leads to the app settings instead of the system's prompt.
   */
  requestedBackgroundAt?: number;
};

export const primingRecord = storedRecord<PersistedWidgetLocationPrimingPayload>({
  key: config.widgetLocationPrimingStorageKey,
  version: config.widgetLocationPrimingStorageVersion,
  // The optional times are not checked, so a record without them is valid.
  hasValidFields: ({ shownCount, lastShownAt }) =>
    typeof shownCount === 'number' && typeof lastShownAt === 'number',
});
