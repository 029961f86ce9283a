import { notProductionized } from './errors';
import { joinTopic } from './fcm-topics';
import { LOG_PREFIX } from './logger';
import { assertReadyToSubscribe } from './readiness';
import { type Receipt, staleReceiptMessage } from './receipt';
import { logRegistryBestEffort, reaffirm } from './registry';
import { buildTopicName } from './topics';

/** Every receipt that was reached is in exactly one list, in input order. */
export type ReaffirmResult = { succeeded: Receipt[]; failed: { receipt: Receipt; error: unknown }[] };

function rebuildTopicName({ type, dimensions }: Receipt) {
  try {
    return buildTopicName(type, dimensions);
  } catch (error) {
    // Callers recognise this failure by the first two words.
    throw new Error(`malformed receipt: could not recompute topic from dimensions: ${String(error)}`);
  }
}

async function reaffirmOne(receipt: Receipt) {
  const topicName = rebuildTopicName(receipt);
  if (topicName !== receipt.topicName) throw new Error(staleReceiptMessage(receipt, topicName));

  await joinTopic(topicName);
  await reaffirm({ type: receipt.type, dims: receipt.dimensions }, topicName).catch((error: unknown) => {
    const message = `${LOG_PREFIX} FCM reaffirm for ${topicName} succeeded, but the Firestore reaffirm failed (best-effort)`;
    logRegistryBestEffort('reaffirm', topicName, message, error);
  });
}

/**
 * Subscribes to each receipt's topic again, one at a time: a new FCM token starts without topics. Never rejects. Makes
 * no further request once the signal has aborted.
 */
export async function reaffirmSubscriptions(
  receipts: Receipt[],
  signal?: AbortSignal,
): Promise<ReaffirmResult> {
  const result: ReaffirmResult = { succeeded: [], failed: [] };
  let readiness: Promise<void> | undefined;

  for (const receipt of receipts) {
    try {
      if (receipt.type !== 'daily' && receipt.type !== 'severe')
        throw notProductionized(`${receipt.type} subscriptions are`);
      await (readiness ??= assertReadyToSubscribe());
      if (signal?.aborted) break;
      await reaffirmOne(receipt);
      result.succeeded.push(receipt);
    } catch (error) {
      result.failed.push({ receipt, error });
    }
  }
  return result;
}
