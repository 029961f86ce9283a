import { config } from '@/core/config';
import { storedRecord, type VersionedStoragePayload } from '@/core/storage/versioned-payload';
import type { Receipt } from '@packages/notifications';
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

type ReceiptStore = { key: string; version: number; type: NotificationType };

const dailyStore: ReceiptStore = {
  key: config.notificationReceiptsStorageKey,
  version: config.notificationReceiptsStorageVersion,
  type: 'daily',
};

const severeStore: ReceiptStore = {
  key: config.severeNotificationReceiptsStorageKey,
  version: config.severeNotificationReceiptsStorageVersion,
  type: 'severe',
};

const recordOf = ({ key, version, type }: ReceiptStore) =>
  storedRecord<PersistedReceiptsPayload>({
    key,
    version,
    hasValidFields: makeIsPersistedReceiptsPayload(type),
  });

/** A missing or invalid record reads as empty. A storage failure rejects. */
const loadReceipts = async (store: ReceiptStore) => (await recordOf(store).read())?.receipts ?? [];
const saveReceipts = (store: ReceiptStore, receipts: StoredReceiptEntry[]) =>
  recordOf(store).write({ receipts });

export const loadStoredReceipts = () => loadReceipts(dailyStore);
export const saveStoredReceipts = (entries: StoredReceiptEntry[]) => saveReceipts(dailyStore, entries);
export const loadStoredSevereReceipts = () => loadReceipts(severeStore);
export const saveStoredSevereReceipts = (entries: StoredReceiptEntry[]) => saveReceipts(severeStore, entries);
