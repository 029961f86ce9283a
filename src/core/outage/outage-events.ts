import { createListeners } from '@packages/platform/listeners';

export type OutageKind = 'success' | 'service-error' | 'network-error' | 'min-version-required';
export type OutageEvent = { kind: OutageKind };

export const { subscribe: subscribeOutageEvents, emit: emitOutageEvent } = createListeners<[OutageEvent]>();
