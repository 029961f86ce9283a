import type { Receipt } from '@notifications';
import { config } from '@/core/config';
import { storedRecord, type VersionedStoragePayload } from '@/core/storage/versioned-payload';
import {
  isListOf,
  isLocationKey,
  type LocationKey,
  type Unchecked,
} from '../notification-preferences-record';
import type { NotificationType } from '../notification-preferences-rules';

/** One subscription that the device holds, and the location keys it serves. */
export type StoredReceiptEntry = { identity: string; keys: LocationKey[]; receipt: Receipt };

export type PersistedReceiptsPayload = VersionedStoragePayload & { receipts: StoredReceiptEntry[] };

function isEntryOfType(value: unknown, type: NotificationType) {
  const entry = value as Unchecked<StoredReceiptEntry>;
  const receipt = entry?.receipt as Unchecked<Receipt>;
  return (
    typeof entry?.identity === 'string' &&
    isListOf(entry.keys, isLocationKey) &&
    receipt?.type === type &&
    typeof receipt.topicName === 'string' &&
    typeof receipt.dimensions === 'object' &&
    receipt.dimensions !== null
  );
}

const makeIsPersistedReceiptsPayload =
  (type: NotificationType) =>
  (value: unknown): value is PersistedReceiptsPayload =>
    isListOf((value as Unchecked<PersistedReceiptsPayload>)?.receipts, (entry) => isEntryOfType(entry, type));

export const isPersistedReceiptsPayload = makeIsPersistedReceiptsPayload('daily');

const dailyRecord = storedRecord<PersistedReceiptsPayload>({
  key: config.notificationReceiptsStorageKey,
  version: config.notificationReceiptsStorageVersion,
  hasValidFields: isPersistedReceiptsPayload,
});

const severeRecord = storedRecord<PersistedReceiptsPayload>({
  key: config.severeNotificationReceiptsStorageKey,
  version: config.severeNotificationReceiptsStorageVersion,
  hasValidFields: makeIsPersistedReceiptsPayload('severe'),
});

export const loadStoredReceipts = async () => (await dailyRecord.read())?.receipts ?? [];
export const saveStoredReceipts = (receipts: StoredReceiptEntry[]) => dailyRecord.write({ receipts });
export const loadStoredSevereReceipts = async () => (await severeRecord.read())?.receipts ?? [];
export const saveStoredSevereReceipts = (receipts: StoredReceiptEntry[]) => severeRecord.write({ receipts });
