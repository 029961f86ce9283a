import { simulateNativeCall } from './browser-phone';

export type DocumentPath = { database: string; collection: string; id: string };
/** A Date is stored as a timestamp. The two functions below return sentinels that the server resolves. */
export type DocumentFields = Record<string, unknown>;

const documents = new Map<string, DocumentFields>();
const toKey = ({ database, collection, id }: DocumentPath) => [database, collection, id].join('/');

class ServerValue {
  constructor(readonly apply: (before: unknown) => unknown) {}
}

export const serverTime = (): unknown => new ServerValue(() => new Date());

export const increment = (by: number): unknown =>
  new ServerValue((before) => (typeof before === 'number' ? before : 0) + by);

function write(path: DocumentPath, before: DocumentFields, fields: DocumentFields) {
  const entries = Object.entries(fields).map(([name, value]) => [
    name,
    value instanceof ServerValue ? value.apply(before[name]) : value,
  ]);
  documents.set(toKey(path), { ...before, ...Object.fromEntries(entries) });
}

/** Sets the given fields and leaves the others. Creates the document when it is missing. */
export const mergeDocument = (path: DocumentPath, fields: DocumentFields): Promise<void> =>
  simulateNativeCall('documents', 'mergeDocument', { path, fields }, () =>
    write(path, documents.get(toKey(path)) ?? {}, fields),
  );

/** Like merging, but fails when the document is missing. */
export const updateDocument = (path: DocumentPath, fields: DocumentFields): Promise<void> =>
  simulateNativeCall('documents', 'updateDocument', { path, fields }, () => {
    const before = documents.get(toKey(path));
    if (!before) throw Object.assign(new Error('No document to update'), { code: 'firestore/not-found' });
    write(path, before, fields);
  });

/** Null when the document is missing. */
export const readDocument = (path: DocumentPath): Promise<DocumentFields | null> =>
  simulateNativeCall('documents', 'readDocument', { path }, () => documents.get(toKey(path)) ?? null);
