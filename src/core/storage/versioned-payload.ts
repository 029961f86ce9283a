import { getItem, setItem } from '@platform/key-value-store';

export type VersionedStoragePayload = { version: number };

type TypeTest<Payload> = (value: unknown) => value is Payload;

/** A stored text counts only when it has the expected shape and version; anything else reads as absent. */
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
 * even when the store takes longer over an earlier one.
 */
export function setVersionedStoragePayload(key: string, payload: VersionedStoragePayload): Promise<void> {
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
