import { act, fireEvent, screen } from '@testing-library/react';
import '@/i18n/set-up';
import type { PhoneSetup } from '@packages/platform/browser-phone';
import { switchApplication, nativeCalls } from '@packages/platform/testing';

/** Lets pending promises run, and the timer behind which analytics events are sent. Needs fake timers. */
export const flush = () => act(() => vi.advanceTimersByTimeAsync(0));

export async function press(name: string) {
  fireEvent.click(screen.getByRole('button', { name }));
  await flush();
}

export async function leaveAndReturn(awayMs = 0) {
  act(() => switchApplication('hidden'));
  vi.setSystemTime(Date.now() + awayMs);
  act(() => switchApplication('visible'));
  await flush();
}

export const setBridge = (results: PhoneSetup['widgets']) =>
  phone!.change({ widgets: { ...phoneSetup?.widgets, ...results } });

/** Makes these native calls reject from now on, and all others succeed. */
export const failCalls = (...calls: string[]) =>
  phone!.change({ faults: Object.fromEntries(calls.map((call) => [call, { error: 'native failure' }])) });

export const handledErrors = () => nativeCalls('logHandledError').map(({ attributes }) => attributes);

export const loggedParams = (): Record<string, unknown>[] =>
  nativeCalls('logEvent').map(({ params }) => params);
