import type { Receipt } from '@notifications';
import { config } from '@/core/config';
import {
  getVersionedStoragePayload,
  setVersionedStoragePayload,
  type VersionedStoragePayload,
} from '@/core/storage/versioned-payload';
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

async function loadReceipts({ key, version, type }: ReceiptStore): Promise<StoredReceiptEntry[]> {
  const isPayload = makeIsPersistedReceiptsPayload(type);
  const payload = await getVersionedStoragePayload({ key, expectedVersion: version, isPayload });
  return payload?.receipts ?? [];
}

function saveReceipts({ key, version }: ReceiptStore, receipts: StoredReceiptEntry[]): Promise<void> {
  const payload: PersistedReceiptsPayload = { version, receipts };
  return setVersionedStoragePayload(key, payload);
}

export const loadStoredReceipts = () => loadReceipts(dailyStore);
export const saveStoredReceipts = (entries: StoredReceiptEntry[]) => saveReceipts(dailyStore, entries);
export const loadStoredSevereReceipts = () => loadReceipts(severeStore);
export const saveStoredSevereReceipts = (entries: StoredReceiptEntry[]) => saveReceipts(severeStore, entries);
