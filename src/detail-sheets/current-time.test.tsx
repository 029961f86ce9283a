import { act, renderHook } from '@testing-library/react';
import { useCurrentTime } from './current-time';

it('updates every minute, and runs no timer for a fixed time', () => {
  vi.useFakeTimers({ now: 1_500 });
  const { result, rerender, unmount } = renderHook((time: number | undefined) => useCurrentTime(time));
  expect(result.current).toBe(1.5);
  act(() => void vi.advanceTimersByTime(60_000));
  expect(result.current).toBe(61.5);

  rerender(7);
  expect(result.current).toBe(7);
  expect(vi.getTimerCount()).toBe(0);
  unmount();
  vi.useRealTimers();
});
