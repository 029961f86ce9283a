import { subscribeToTopic, unsubscribeFromTopic } from '@packages/platform/push';
import { withTimeLimit } from '@packages/platform/with-time-limit';
import { FcmSubscribeFailedError, FcmTopicTimeoutError, FcmUnsubscribeFailedError } from './errors';

/**
 * FCM stores topic operations and carries them out one at a time, so the limit includes the wait for earlier ones. What
 * has timed out is still carried out, after a restart if need be.
 */
const TOPIC_LIMIT_MS = 10_000;

const withTopicTimeout = (topicName: string, operation: () => Promise<void>) =>
  withTimeLimit(
    topicName,
    TOPIC_LIMIT_MS,
    operation(),
    () => new FcmTopicTimeoutError(topicName, TOPIC_LIMIT_MS),
  );

/** Whether a failed subscription may still take effect. */
export const isTopicTimeout = (error: unknown): boolean =>
  error instanceof FcmSubscribeFailedError && error.cause instanceof FcmTopicTimeoutError;

export async function joinTopic(topicName: string): Promise<void> {
  try {
    await withTopicTimeout(topicName, () => subscribeToTopic(topicName));
  } catch (cause) {
    const message = `FCM subscribeToTopic failed for topic ${topicName}: ${String(cause)}`;
    throw new FcmSubscribeFailedError(message, { cause });
  }
}

export async function leaveTopic(topicName: string): Promise<void> {
  try {
    await withTopicTimeout(topicName, () => unsubscribeFromTopic(topicName));
  } catch (cause) {
    const message = `FCM unsubscribeFromTopic failed for topic ${topicName}: ${String(cause)}`;
    throw new FcmUnsubscribeFailedError(message, { cause });
  }
}
