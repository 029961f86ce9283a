import { isRecord } from '@packages/platform/is-record';
import { getItem, setItem } from '@packages/platform/key-value-store';

export type VersionedStoragePayload = { version: number };

type TypeTest<Payload> = (value: unknown) => value is Payload;

/** Null unless the text is JSON of the expected shape and version. */
export function parseVersionedStoragePayload<Payload extends VersionedStoragePayload>(
  stored: string | null,
  expectedVersion: number,
  isPayload: TypeTest<Payload>,
): Payload | null {
  if (stored === null) return null;
  try {
    const value: unknown = JSON.parse(stored);
    return isPayload(value) && value.version === expectedVersion ? value : null;
  } catch {
    return null;
  }
}

export async function getVersionedStoragePayload<Payload extends VersionedStoragePayload>({
  key,
  expectedVersion,
  isPayload,
}: {
  key: string;
  expectedVersion: number;
  isPayload: TypeTest<Payload>;
}): Promise<Payload | null> {
  return parseVersionedStoragePayload(await getItem(key), expectedVersion, isPayload);
}

const lastWrites = new Map<string, Promise<void>>();

/**
 * Replaces the record under a key. Writes to one key run one after the other, so that the last call wins
 * even when an earlier write is slower.
 */
export function setVersionedStoragePayload<Payload extends VersionedStoragePayload>(
  key: string,
  payload: Payload,
): Promise<void> {
  const text = JSON.stringify(payload);
  const write = () => setItem(key, text);
  const previous = lastWrites.get(key);
  const current = previous ? previous.then(write, write) : write();
  lastWrites.set(key, current);
  const forget = () => {
    if (lastWrites.get(key) === current) lastWrites.delete(key);
  };
  current.then(forget, forget);
  return current;
}

type StoredRecordOptions = {
  key: string;
  version: number;
  /** The fields are untrusted: they come straight from storage. */
  hasValidFields: (fields: Record<string, unknown>) => boolean;
};

/**
 * Binds a record's key, version and type test. `read` gives null for an absent or invalid record; `write` adds the
 * version and leaves undefined fields out. Both reject when storage fails.
 */
export function storedRecord<Fields extends object>({ key, version, hasValidFields }: StoredRecordOptions) {
  const isPayload = (value: unknown): value is Fields & VersionedStoragePayload =>
    isRecord(value) && hasValidFields(value);
  return {
    read: (): Promise<Fields | null> =>
      getVersionedStoragePayload({ key, expectedVersion: version, isPayload }),
    write: (fields: Omit<Fields, 'version'>): Promise<void> =>
      setVersionedStoragePayload(key, { version, ...fields }),
  };
}
