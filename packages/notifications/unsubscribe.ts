/*
 * Takes a device out of the topic named by a receipt, then lowers that topic's count in the
 * registry. The exported functions differ only in the type they accept, and precip rejects at
 * once. Errors in the receipt or from FCM reach the caller, while a failed decrement is only
 * logged.
 */
import { notProductionized } from './errors';
import { leaveTopic } from './fcm-topics';
import { LOG_PREFIX } from './logger';
import { type Receipt, staleReceiptMessage } from './receipt';
import { logRegistryBestEffort, unsubscribe } from './registry';
import { buildTopicName, type TopicType } from './topics';

/** No readiness check: a device whose permission was withdrawn must still be able to leave its topics. */
async function unsubscribeFrom(type: TopicType, operationName: string, receipt: Receipt) {
  if (receipt.type !== type)
    throw new TypeError(
      `${operationName} received a '${receipt.type}' receipt — use the unsubscribeFrom* method that matches the receipt's type`,
    );
  const topicName = buildTopicName(type, receipt.dimensions);
  // The name is rebuilt from the dimensions and must equal the stored one, so a receipt that
  // contradicts itself causes no request.
  if (topicName !== receipt.topicName) throw new TypeError(staleReceiptMessage(receipt, topicName));

  // Must come first: if leaving fails, the count is not lowered.
  await leaveTopic(topicName);
  await unsubscribe(type, topicName).catch((error: unknown) => {
    const message = `${LOG_PREFIX} FCM unsubscribe from ${topicName} succeeded, but the Firestore registry decrement failed (best-effort)`;
    logRegistryBestEffort('unsubscribe', topicName, message, error);
  });
}

export const unsubscribeFromSevereAlert = (receipt: Receipt): Promise<void> =>
  unsubscribeFrom('severe', 'unsubscribeFromSevereAlert', receipt);

export const unsubscribeFromDailyForecast = (receipt: Receipt): Promise<void> =>
  unsubscribeFrom('daily', 'unsubscribeFromDailyForecast', receipt);

export const unsubscribeFromPrecipAlert = (_receipt: Receipt): Promise<void> =>
  Promise.reject(notProductionized('Precip alert unsubscribe is'));
