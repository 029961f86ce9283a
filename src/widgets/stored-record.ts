import {
  getVersionedStoragePayload,
  setVersionedStoragePayload,
  type VersionedStoragePayload,
} from '@/core/storage/versioned-payload';

type StoredRecordOptions = {
  key: string;
  version: number;
  /** The fields are untrusted: they come straight from the store. */
  hasValidFields: (fields: Record<string, unknown>) => boolean;
};

export const isObject = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null;

/** Reads and writes one versioned record. Both reject when the store fails; undefined fields are not stored. */
export function storedRecord<Fields extends object>({ key, version, hasValidFields }: StoredRecordOptions) {
  const isPayload = (value: unknown): value is Fields & VersionedStoragePayload =>
    isObject(value) && hasValidFields(value);
  return {
    read: (): Promise<Fields | null> =>
      getVersionedStoragePayload({ key, expectedVersion: version, isPayload }),
    write: (fields: Fields): Promise<void> => setVersionedStoragePayload(key, { version, ...fields }),
  };
}
