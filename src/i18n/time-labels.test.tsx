import { act, render, renderHook } from '@testing-library/react';
import './set-up';
import { useLocalizedClock, useLocalizedTimeFormat } from './time-labels';

beforeEach(() => {
  vi.useFakeTimers({
    now: Date.parse('2026-03-10T17:05:20Z'),
    toFake: ['Date', 'setInterval', 'clearInterval'],
  });
});
afterEach(() => {
  vi.useRealTimers();
});

it('shows the time in a zone, and re-renders only when the minute changes', () => {
  const onRender = vi.fn<(text: string | undefined) => void>();
  function Clock() {
    onRender(useLocalizedClock({ timeZone: 'Asia/Kolkata', uses24HourClock: true }));
    return null;
  }
  render(<Clock />);
  const rendered = () => onRender.mock.calls.flat();
  act(() => void vi.advanceTimersByTime(30_000));
  expect(rendered()).toEqual(['22:35']);
  act(() => void vi.advanceTimersByTime(15_000));
  expect(rendered()).toEqual(['22:35', '22:36']);

  // Timers do not tick in the background: the return to the foreground updates the clock.
  vi.setSystemTime(Date.parse('2026-03-10T18:00Z'));
  act(() => void document.dispatchEvent(new Event('visibilitychange')));
  expect(rendered()).toEqual(['22:35', '22:36', '23:30']);
});

it('shows nothing without a place or in an unknown zone', () => {
  const clock = (options: { timeZone: string } | null) =>
    renderHook(() => useLocalizedClock(options)).result.current;
  expect(clock(null)).toBeUndefined();
  expect(clock({ timeZone: 'Nowhere/Land' })).toBeUndefined();
});

it('follows the 24-hour setting of the device unless an option overrides it', () => {
  const device = vi.spyOn(Intl.DateTimeFormat.prototype, 'resolvedOptions');
  device.mockReturnValue({ hourCycle: 'h23' } as Intl.ResolvedDateTimeFormatOptions);
  const format = (uses24HourClock?: boolean) =>
    renderHook(() => useLocalizedTimeFormat(Date.now(), { timeZone: 'UTC', uses24HourClock })).result.current;
  expect(format()).toBe('17:05');
  expect(format(false)).toMatch(/^5:05\sPM$/);
  device.mockRestore();
});
