import { readPhoneState } from './browser-memory';

/** The arguments of each logged call of that name, in order. */
export const nativeCalls = (call: string): any[] =>
  globalThis.phone!.log.filter((entry) => entry.call === call).map(({ detail }) => detail);

/** Moves the application to the background or the foreground. */
export function switchApplication(state: 'hidden' | 'visible') {
  vi.spyOn(document, 'visibilityState', 'get').mockReturnValue(state);
  document.dispatchEvent(new Event('visibilitychange'));
}

/** The topics that the push service holds for this device, sorted. */
export const subscribedTopics = () => readPhoneState<string[]>('push-topics', []);
