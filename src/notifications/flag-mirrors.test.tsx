/*
 * Launches the app with a delayed remote config fetch and watches when the severe flag reaches
 * storage.
 */
import { config } from '@/core/config';
import { initialChoices } from './convergence/choices';
import { stubDevice } from './convergence/fake-device';
import { advance, launchApp } from './convergence/running-app';

it('mirrors the severe flag once the remote values are known: the build default would end its topics', async () => {
  vi.useFakeTimers();
  stubDevice(initialChoices());
  globalThis.phoneSetup!.faults = { 'remote-config.fetchAndActivate': { delayMs: 4000 } };
  const mirror = () => localStorage.getItem(config.severeNotificationFlagStorageKey);
  await launchApp();
  // Three seconds fall within the 4000 ms delay; the two added below go past it.
  await advance(3000);
  expect(mirror()).toBeNull();
  await advance(2000);
  expect(mirror()).toBe('1');
});
