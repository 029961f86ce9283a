import { subscribeToTopic, unsubscribeFromTopic } from '@packages/platform/push';
import { withTimeLimit } from '@packages/platform/with-time-limit';
import { FcmSubscribeFailedError, FcmTopicTimeoutError, FcmUnsubscribeFailedError } from './errors';

/** Offline, FCM retries a topic operation indefinitely instead of failing it. */
const TOPIC_LIMIT_MS = 10_000;

const withTopicTimeout = (topicName: string, operation: () => Promise<void>) =>
  withTimeLimit(
    topicName,
    TOPIC_LIMIT_MS,
    operation(),
    () => new FcmTopicTimeoutError(topicName, TOPIC_LIMIT_MS),
  );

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
