/*
 * Drives the radar clock with fake timers and reads it through its hook inside the provider. Times
 * are minutes past a noon that lies on a five-minute boundary, and the steps share one running
 * clock, so their order matters.
 */
import { act, renderHook } from '@testing-library/react';
import { switchApplication } from '@packages/platform/testing';
import { RadarTimeProvider, useRadarNowTimestamp } from './radar-clock';

const MINUTE_MS = 60_000;
const noon = Date.UTC(2026, 3, 14, 12);
const pass = (minutes: number) => act(() => void vi.advanceTimersByTime(minutes * MINUTE_MS));

afterEach(() => {
  vi.useRealTimers();
});

it('advances every five minutes and on return to the foreground, and never goes back', () => {
  vi.useFakeTimers({ now: noon + MINUTE_MS });
  const hook = vi.fn(useRadarNowTimestamp);
  const { result } = renderHook(hook, { wrapper: RadarTimeProvider });
  const minutesPastNoon = () => (result.current - noon / 1000) / 60;
  pass(3);
  // The ticks at minutes 2, 3 and 4 all floor to 0. The state stays equal, so the hook is not
  // called again.
  expect([minutesPastNoon(), hook.mock.calls.length]).toEqual([0, 1]);
  pass(1);
  expect(minutesPastNoon()).toBe(5);

  vi.setSystemTime(noon - 60 * MINUTE_MS);
  pass(10);
  expect(minutesPastNoon()).toBe(5);

  // Setting the time fires no timer, so only the return to the foreground can advance the clock:
  // 31 floors to 30.
  vi.setSystemTime(noon + 31 * MINUTE_MS);
  switchApplication('hidden');
  act(() => switchApplication('visible'));
  expect(minutesPastNoon()).toBe(30);
});
