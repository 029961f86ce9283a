import { FcmSubscribeFailedError, reaffirmSubscriptions, type Receipt } from '@packages/notifications';
import { runInTurn } from '@packages/platform/run-in-turn';
import type { LocationKey } from '../notification-preferences-record';
import {
  type DesiredDailySubscription,
  type DesiredSevereSubscription,
  type DesiredSubscription,
  unique,
} from './desired-subscriptions';
import {
  dailyStrategy,
  logReconcileFailure,
  type ReconcileStrategy,
  severeStrategy,
} from './reconcile-strategies';
import type { StoredReceiptEntry } from './stored-receipts';

/** The work for one notification type. */
type ReconcileJob<Desired> = {
  desired: Desired[];
  stored: StoredReceiptEntry[];
  wantedKeys: LocationKey[];
  resolvedKeys: LocationKey[];
  save: (entries: StoredReceiptEntry[]) => Promise<void>;
  /** Aborts when a newer pass waits. */
  signal: AbortSignal;
};

/** A desired identity with every location key that asks for it. */
type Group<Desired> = { subscription: Desired; keys: LocationKey[] };

function groupByIdentity<Desired extends DesiredSubscription>(desired: Desired[]) {
  const groups = new Map<string, Group<Desired>>();
  for (const subscription of desired) {
    const group = groups.get(subscription.identity) ?? { subscription, keys: [] };
    groups.set(subscription.identity, { ...group, keys: unique([...group.keys, subscription.key]) });
  }
  return groups;
}

const sameKeys = (keys: LocationKey[], others: LocationKey[]) =>
  keys.length === others.length && keys.every((key) => others.includes(key));

const isStaleReceiptError = (error: unknown) =>
  error instanceof Error &&
  !(error instanceof FcmSubscribeFailedError) &&
  /(stale|malformed) receipt/.test(error.message);

/**
 * Returns the failures. Does not wait for a pending request when a newer pass waits: that one may unsubscribe, and
 * Android may freeze the application before a slow response.
 */
async function reaffirmUntilAborted(receipts: Receipt[], signal: AbortSignal) {
  if (signal.aborted) return [];
  const aborted = new Promise<void>((done) => signal.addEventListener('abort', () => done()));
  const result = await Promise.race([reaffirmSubscriptions(receipts, signal), aborted]);
  return result?.failed ?? [];
}

/**
 * Removes, adds and reaffirms, in this order. The stored list holds every topic that the device may have joined, also
 * when Android ends the process in the middle of a pass.
 */
export async function reconcileSubscriptions<Desired extends DesiredSubscription>(
  { desired, stored, wantedKeys, resolvedKeys, save, signal }: ReconcileJob<Desired>,
  { type, subscribeOne, unsubscribeOne }: ReconcileStrategy<Desired>,
): Promise<StoredReceiptEntry[]> {
  const groups = groupByIdentity(desired);
  const next = new Map(stored.map((entry) => [entry.identity, entry]));

  // A place that failed to resolve is still wanted: whatever serves it is neither removed nor reaffirmed.
  const isUnresolved = (key: LocationKey) => wantedKeys.includes(key) && !resolvedKeys.includes(key);
  const removals = stored.filter(({ identity, keys }) => !groups.has(identity) && !keys.some(isUnresolved));
  const additions = [...groups].filter(([identity]) => !next.has(identity));
  const kept = stored.flatMap((entry) => {
    const group = groups.get(entry.identity);
    return group ? { entry, group } : [];
  });

  const saveNext = runInTurn(() => save([...next.values()]));

  // These steps return whether the list has changed since it was saved.
  async function remove({ identity, receipt }: StoredReceiptEntry) {
    try {
      await unsubscribeOne(receipt);
      return next.delete(identity);
    } catch (error) {
      logReconcileFailure(error, 'unsubscribe_failed', type);
      return false;
    }
  }

  async function add(subscription: Desired, keys: LocationKey[]) {
    const { identity } = subscription;
    const isKept = await subscribeOne(subscription, (receipt) => {
      next.set(identity, { identity, keys, receipt });
      return saveNext();
    });
    return !isKept && next.delete(identity);
  }

  function mergeKeys(entry: StoredReceiptEntry, desiredKeys: LocationKey[]) {
    const keys = unique([...desiredKeys, ...entry.keys.filter((key) => wantedKeys.includes(key))]);
    if (sameKeys(keys, entry.keys)) return false;
    next.set(entry.identity, { ...entry, keys });
    return true;
  }

  async function reaffirmKept() {
    if (kept.length === 0) return false;
    const failed = await reaffirmUntilAborted(
      kept.map(({ entry }) => entry.receipt),
      signal,
    );
    let hasChanged = false;
    for (const { receipt, error } of failed) {
      const group = kept.findLast(({ entry }) => entry.receipt.topicName === receipt.topicName)?.group;
      if (group && isStaleReceiptError(error)) {
        const { identity } = group.subscription;
        if (await add(group.subscription, next.get(identity)?.keys ?? group.keys)) hasChanged = true;
      } else logReconcileFailure(error, 'reaffirm_failed', type);
    }
    return hasChanged;
  }

  async function saveIfChanged(changes: boolean[]) {
    if (changes.includes(true)) await saveNext();
  }

  await saveIfChanged(await Promise.all(removals.map(remove)));
  await saveIfChanged(await Promise.all(additions.map(([, group]) => add(group.subscription, group.keys))));
  const merges = kept.map(({ entry, group }) => mergeKeys(entry, group.keys));
  await saveIfChanged([...merges, await reaffirmKept()]);
  return [...next.values()];
}

export const reconcileDailySubscriptions = (job: ReconcileJob<DesiredDailySubscription>) =>
  reconcileSubscriptions(job, dailyStrategy);

export const reconcileSevereSubscriptions = (job: ReconcileJob<DesiredSevereSubscription>) =>
  reconcileSubscriptions(job, severeStrategy);
