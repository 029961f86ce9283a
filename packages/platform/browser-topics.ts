/**
 * The topic operations of the push service. Google's library stores them and carries them out one at a time: late
 * rather than never, and in a later process when this one has ended.
 */
import { readPhoneState, writePhoneState } from './browser-memory';
import { applyFault, logNativeCall } from './browser-phone';
import { createSerialQueue } from './serial-queue';

type TopicOperation = { call: 'subscribeToTopic' | 'unsubscribeFromTopic'; topic: string };

const readPending = () => readPhoneState<TopicOperation[]>('push-operations', []);
const enqueue = createSerialQueue();

const carryOut = ({ call, topic }: TopicOperation): Promise<void> =>
  enqueue(async () => {
    try {
      await applyFault('push', call);
      const others = readPhoneState<string[]>('push-topics', []).filter((other) => other !== topic);
      writePhoneState('push-topics', call === 'subscribeToTopic' ? [...others, topic].sort() : others);
    } finally {
      writePhoneState('push-operations', readPending().slice(1));
    }
  });

export function requestTopicOperation(call: TopicOperation['call'], topic: string): Promise<void> {
  logNativeCall('push', call, { topic });
  writePhoneState('push-operations', [...readPending(), { call, topic }]);
  return carryOut({ call, topic });
}

/** Call it once in each process, before any request. */
export function resumeTopicOperations(): void {
  for (const operation of readPending()) carryOut(operation).catch(() => {});
}
