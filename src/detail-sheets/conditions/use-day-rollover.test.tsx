/*
 * Checks with fake timers that a day's end refetches at once, then keeps retrying until the flag
 * turns false.
 */
import { act, renderHook } from '@testing-library/react';
import { useDayRollover } from './use-day-rollover';

it('refetches when the day ends, and again until a forecast of the new day arrives', () => {
  vi.useFakeTimers();
  const refetch = vi.fn();
  const { rerender } = renderHook((hasEnded: boolean) => useDayRollover(hasEnded, refetch), {
    initialProps: false,
  });
  const countIn = (seconds: number) => {
    refetch.mockClear();
    act(() => void vi.advanceTimersByTime(seconds * 1000));
    return refetch.mock.calls.length;
  };
  expect(countIn(3600)).toBe(0);
  rerender(true);
  expect(refetch).toHaveBeenCalledOnce();
  // The spans follow one another: no call up to 14 seconds, one by 16 and one more by 46.
  expect([countIn(14), countIn(2), countIn(30)]).toEqual([0, 1, 1]);
  rerender(false);
  expect(countIn(3600)).toBe(0);
  vi.useRealTimers();
});
