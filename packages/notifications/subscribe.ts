/*
 * Subscribes the device to the FCM topic of a daily forecast or a severe alert and counts it in
 * the Firestore registry. Both entry points check readiness first, then pass their dimensions to
 * one shared routine that names the topic, makes the receipt, joins and counts. A failed join
 * rejects, while a failed registry write is only logged.
 */
import { DAILY_NOTIFICATION_TYPE } from './constants';
import { notProductionized } from './errors';
import { isTopicTimeout, joinTopic } from './fcm-topics';
import { LOG_PREFIX } from './logger';
import { assertReadyToSubscribe } from './readiness';
import { makeReceipt, type Receipt } from './receipt';
import { logRegistryBestEffort, subscribe } from './registry';
import {
  buildTopicName,
  type PrecipTopicDimensions,
  type SevereTopicDimensions,
  type TopicDimensions,
} from './topics';
import { deriveUtcSlot } from './utc-slot';
import { isHour, isQuarterHour, type Unit } from './validators';

type DailyForecastRequest = {
  woeid: number;
  lang: string;
  unit: Unit;
  localHour: number;
  localMinute: number;
  timezone: string;
};

const REGISTRY_FAILURE_NOTES = {
  daily: 'best-effort',
  severe: 'best-effort bookkeeping; FCM topic delivery is unaffected',
};

/** Stores the receipt. Awaited before the request goes out, because the process may end before the response. */
type BeforeRequest = (receipt: Receipt) => Promise<void>;

async function subscribeTo<Type extends 'daily' | 'severe'>(
  type: Type,
  dims: TopicDimensions[Type],
  beforeRequest?: BeforeRequest,
) {
  const topicName = buildTopicName(type, dims);
  const receipt = makeReceipt(type, dims, topicName);
  // If storing the receipt fails, the rejection ends the call here and no join is requested.
  await beforeRequest?.(receipt);

  // The promise is kept because it is awaited twice: once to decide whether to count, once to
  // report the outcome.
  const joining = joinTopic(topicName);
  // A subscription that has timed out is counted too, because its unsubscription will be.
  await joining.catch((error: unknown) => {
    if (!isTopicTimeout(error)) throw error;
  });
  await subscribe({ type, dims }, topicName).catch((error: unknown) => {
    const message = `${LOG_PREFIX} FCM subscription to ${topicName} succeeded, but the Firestore registry write failed (${REGISTRY_FAILURE_NOTES[type]})`;
    logRegistryBestEffort('subscribe', topicName, message, error);
  });
  // Rejects now if the join timed out, after the count was written. The caller then gets no return
  // value, but beforeRequest has already been given the receipt.
  await joining;
  return receipt;
}

export async function subscribeToSevereAlert(
  dims: SevereTopicDimensions,
  beforeRequest?: BeforeRequest,
): Promise<Receipt<'severe'>> {
  await assertReadyToSubscribe();
  return subscribeTo('severe', dims, beforeRequest);
}

export async function subscribeToDailyForecast(
  request: DailyForecastRequest,
  beforeRequest?: BeforeRequest,
): Promise<Receipt<'daily'>> {
  const { woeid, lang, unit, localHour, localMinute, timezone } = request;
  await assertReadyToSubscribe();
  // Checked before the slot is derived, because deriveUtcSlot wraps around the day and would treat
  // hour 24 like hour 0.
  if (!isHour(localHour)) throw new RangeError(`localHour must be an integer in 0..23, got ${localHour}`);
  if (!isQuarterHour(localMinute))
    throw new RangeError(`localMinute must be one of {0, 15, 30, 45}, got ${localMinute}`);

  // The UTC slot follows today's offset: 07:00 in New York is 12:00 UTC in winter and 11:00 in
  // summer. The topic name uses only the local time and zone, so it stays the same.
  const dims = {
    woeid,
    lang,
    unit,
    ...deriveUtcSlot(localHour, localMinute, timezone),
    tz: timezone,
    target_local_hour: localHour,
    target_local_minute: localMinute,
  };
  return subscribeTo(DAILY_NOTIFICATION_TYPE, dims, beforeRequest);
}

export const subscribeToPrecipAlert = (_dims: PrecipTopicDimensions): Promise<Receipt<'precip'>> =>
  Promise.reject(notProductionized('Precip alert subscriptions are'));
