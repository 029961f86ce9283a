import { recall } from './browser-memory';

/** What the native services were told by one of their calls, in order. */
export const told = (call: string): any[] =>
  globalThis.phone!.log.filter((entry) => entry.call === call).map(({ detail }) => detail);

/** Sends the application to the background, or brings it back to the front. */
export function switchApplication(state: 'hidden' | 'visible') {
  vi.spyOn(document, 'visibilityState', 'get').mockReturnValue(state);
  document.dispatchEvent(new Event('visibilitychange'));
}

/** The topics that the push service holds for this device, sorted. */
export const subscribedTopics = () => recall<string[]>('push-topics', []);
