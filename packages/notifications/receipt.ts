import { assertTopicType, type TopicDimensions, type TopicType } from './topics';

/** Proof of one subscription. The caller stores it and hands it back to unsubscribe or reaffirm. */
export type Receipt<Type extends TopicType = TopicType> = {
  type: Type;
  topicName: string;
  dimensions: TopicDimensions[Type];
  /** ISO 8601, UTC. */
  subscribedAt: string;
};

export function makeReceipt<Type extends TopicType>(
  type: Type,
  dimensions: TopicDimensions[Type],
  topicName: string,
): Receipt<Type> {
  const subscribedAt = new Date().toISOString();
  assertTopicType(type);
  return { type, topicName, dimensions, subscribedAt };
}

/** Callers recognise a stale receipt by the first two words. */
export const staleReceiptMessage = ({ topicName }: Receipt, expected: string) =>
  `stale receipt: topicName ${topicName} !== expected ${expected}`;
