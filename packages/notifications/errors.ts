// Every name is spelled out, because the minifier renames classes.

/** Base of every failure caused by FCM, the permission or the registry. */
export class SubscriptionError extends Error {
  /**
   * `String(error)` starts with this name, and the messages that wrap a cause are built that way.
   */
  override name = 'SubscriptionError';
  /**
   * Identifies the kind of failure without `instanceof`. Each subclass passes a fixed value.
   */
  readonly code: string;

  constructor(code: string, message: string, options?: ErrorOptions) {
    // Hands `cause` on to `Error`. `isTopicTimeout` depends on it to find the timeout inside a
    // failed subscription.
    super(message, options);
    this.code = code;
  }
}

export class PermissionDeniedError extends SubscriptionError {
  override name = 'PermissionDeniedError';

  constructor(message: string, options?: ErrorOptions) {
    super('permission_denied', message, options);
  }
}

export class FcmNotInitializedError extends SubscriptionError {
  override name = 'FcmNotInitializedError';

  constructor(message: string, options?: ErrorOptions) {
    super('fcm_not_initialized', message, options);
  }
}

/**
 * Its cause may be an `FcmTopicTimeoutError`, in which case the subscription can still take effect
 * later.
 */
export class FcmSubscribeFailedError extends SubscriptionError {
  override name = 'FcmSubscribeFailedError';

  constructor(message: string, options?: ErrorOptions) {
    super('fcm_subscribe_failed', message, options);
  }
}

export class FcmUnsubscribeFailedError extends SubscriptionError {
  override name = 'FcmUnsubscribeFailedError';

  constructor(message: string, options?: ErrorOptions) {
    super('fcm_unsubscribe_failed', message, options);
  }
}

export class RegistryWriteFailedError extends SubscriptionError {
  override name = 'RegistryWriteFailedError';
  /**
   * Undefined when the failure came without a Firestore code, for instance when the write timed
   * out.
   */
  readonly firestoreCode: string | undefined;

  constructor(message: string, options?: ErrorOptions & { firestoreCode?: string }) {
    super('registry_write_failed', message, options);
    this.firestoreCode = options?.firestoreCode;
  }
}

/**
 * Not a `SubscriptionError`: `joinTopic` and `leaveTopic` wrap it as the cause of their own
 * errors, so their callers meet it only there.
 */
export class FcmTopicTimeoutError extends Error {
  override name = 'FcmTopicTimeoutError';
  readonly topicName: string;
  readonly timeoutMs: number;

  constructor(topicName: string, timeoutMs: number) {
    super(`FCM topic operation timed out after ${timeoutMs}ms: ${topicName}`);
    this.topicName = topicName;
    this.timeoutMs = timeoutMs;
  }
}

/**
 * Stays outside `SubscriptionError`, so a handler for that base does not catch it.
 */
export class NotImplementedError extends Error {
  override name = 'NotImplementedError';
}

/**
 * Also outside `SubscriptionError`. The inherited constructor takes the message and the `cause`.
 */
export class LegacyDeregisterFailedError extends Error {
  override name = 'LegacyDeregisterFailedError';
}

/** `subject` ends in its verb: "Precip alert unsubscribe is". */
export const notProductionized = (subject: string) =>
  new NotImplementedError(`${subject} not yet productionized — see ROADMAP Phase 6 success criterion 4`);
