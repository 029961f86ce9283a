import { act, renderHook } from '@testing-library/react';
import { OutageProvider, useOutageState } from './outage';
import { emitOutageEvent, type OutageKind } from './outage-events';

/** An outage event, or milliseconds to advance. */
type Step = OutageKind | number;

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const renderRoot = () => renderHook(useOutageState, { wrapper: OutageProvider, reactStrictMode: true });

function run(steps: Step[]) {
  for (const step of steps) {
    act(() => {
      if (typeof step === 'number') vi.advanceTimersByTime(step);
      else emitOutageEvent({ kind: step });
    });
  }
}

const offline: Step[] = ['network-error', 3000];
const broken: Step[] = ['service-error', 3000];

it.each<[string, Step[], string]>([
  ['a failure is debounced', ['network-error', 2999], 'none'],
  ['a failure that lasts shows', offline, 'no-internet'],
  ['a success in time hides it', ['network-error', 2999, 'success', 9999], 'none'],
  ['more failures do not restart the window', ['network-error', 2000, 'network-error', 1000], 'no-internet'],
  ['the worse failure of a window shows', ['service-error', 'network-error', 2999, 1], 'service-error'],
  ['while one shows, a worse one takes over at once', [...offline, 'service-error'], 'service-error'],
  ['a lesser one waits', [...broken, 'network-error', 2999], 'service-error'],
  ['a lesser one takes over after a window of its own', [...broken, ...offline], 'no-internet'],
  ['a success ends it at once', [...broken, 'success'], 'none'],
])('%s', (_, steps, state) => {
  const { result } = renderRoot();
  run(steps);
  expect(result.current).toBe(state);
});

it('the kill switch never turns off, not even when React starts again', () => {
  const { result, unmount } = renderRoot();
  run([...broken, 'min-version-required', 'success', ...offline]);
  expect(result.current).toBe('kill-switch');
  unmount();
  expect(renderRoot().result.current).toBe('kill-switch');
});
