/**
 * One document per topic with its number of subscribers, so that the backend knows which topics to send to. Delivery
 * to this device never depends on it: the operations log a failure here and carry on.
 */
import {
  type DocumentPath,
  increment,
  mergeDocument,
  readDocument,
  serverTime,
  updateDocument,
} from '@packages/platform/documents';
import { withTimeLimit } from '@packages/platform/with-time-limit';
import { FIRESTORE_DATABASE_ID } from './constants';
import { RegistryWriteFailedError } from './errors';
import { logBestEffort } from './logger';
import type { TopicDimensions, TopicType } from './topics';

type RegistryOperation = 'subscribe' | 'unsubscribe' | 'reaffirm';
type TypedDimensions<Type extends TopicType> = { type: Type; dims: TopicDimensions[Type] };

/** Beside these fields a document holds the dimensions of its topic. */
type RegistryTopicDocument = Record<'subscriber_count' | 'last_subscribed_at' | 'ttl', unknown>;

const DOCUMENT_LIFETIME_MS = 60 * 24 * 60 * 60_000;
/** Offline, a Firestore write stays pending until the connection is back. */
const OPERATION_LIMIT_MS = 10_000;

const DIMENSION_FIELDS: { [Type in TopicType]: (keyof TopicDimensions[Type])[] } = {
  daily: [
    'woeid',
    'lang',
    'unit',
    'utc_hour',
    'utc_minute',
    'tz',
    'target_local_hour',
    'target_local_minute',
  ],
  severe: ['geohash', 'lang', 'severity'],
  precip: ['geohash', 'lang'],
};

export function topicNameToDocId(type: TopicType, topicName: string): string {
  const prefix = `${type}-`;
  if (topicName.startsWith(prefix)) return topicName.slice(prefix.length);
  throw new RangeError(
    `topicNameToDocId: topic name ${JSON.stringify(topicName)} does not start with expected prefix ${JSON.stringify(prefix)}`,
  );
}

async function changeDocument(
  operation: RegistryOperation,
  type: TopicType,
  topicName: string,
  change: (path: DocumentPath) => Promise<void>,
) {
  const collection = `active_topics_${type}`;
  const id = topicNameToDocId(type, topicName);
  try {
    await withTimeLimit(
      'Registry operation',
      OPERATION_LIMIT_MS,
      change({ database: FIRESTORE_DATABASE_ID, collection, id }),
    );
  } catch (cause) {
    const code = (cause as { code?: unknown } | null | undefined)?.code;
    throw new RegistryWriteFailedError(
      `Firestore ${operation} failed for ${collection}/${id}: ${String(cause)}`,
      {
        cause,
        firestoreCode: typeof code === 'string' ? code : undefined,
      },
    );
  }
}

const renewal = () => ({
  last_subscribed_at: serverTime(),
  ttl: new Date(Date.now() + DOCUMENT_LIFETIME_MS),
});

const newSubscriber = <Type extends TopicType>({
  type,
  dims,
}: TypedDimensions<Type>): RegistryTopicDocument => ({
  subscriber_count: increment(1),
  ...renewal(),
  ...Object.fromEntries(DIMENSION_FIELDS[type].map((field) => [field, dims[field]])),
});

export const subscribe = <Type extends TopicType>(topic: TypedDimensions<Type>, topicName: string) =>
  changeDocument('subscribe', topic.type, topicName, (path) => mergeDocument(path, newSubscriber(topic)));

export const unsubscribe = (type: TopicType, topicName: string) =>
  changeDocument('unsubscribe', type, topicName, (path) =>
    updateDocument(path, { subscriber_count: increment(-1), last_subscribed_at: serverTime() }),
  );

/** Extends the document's life, and counts this device again if the document is missing or counts nobody. */
export const reaffirm = <Type extends TopicType>(topic: TypedDimensions<Type>, topicName: string) =>
  changeDocument('reaffirm', topic.type, topicName, async (path) => {
    const stored = await readDocument(path);
    // A merge even here: another device may have created the document since the read.
    if (!stored) return mergeDocument(path, newSubscriber(topic));
    const isCounted = typeof stored.subscriber_count === 'number' && stored.subscriber_count > 0;
    return mergeDocument(path, isCounted ? renewal() : { ...renewal(), subscriber_count: increment(1) });
  });

export function logRegistryBestEffort(
  operation: RegistryOperation,
  topicName: string,
  message: string,
  error: unknown,
): void {
  const firestoreCode = error instanceof RegistryWriteFailedError && error.firestoreCode;
  logBestEffort({
    level: 'warning',
    code: 'registry_write_failed',
    message,
    error,
    metadata: { operation, topicName, ...(firestoreCode && { firestoreCode }) },
  });
}
