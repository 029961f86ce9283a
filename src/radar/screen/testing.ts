import { act } from '@testing-library/react';
import { respondFrom } from '@/graphql/testing';

export const NOW = Date.UTC(2026, 3, 14, 12, 2);
export const REFERENCE_TIME = NOW / 1000 - 120;

/** A response with a frame every ten minutes: `past` before the now frame and `future` after it. */
export function radarResponse(past = 6, future = 6) {
  const frames = Array.from({ length: past + 1 + future }, (_, index) => {
    const time = REFERENCE_TIME + (index - past) * 600;
    return { timestamp: String(time), urlTemplate: `/radar/${time}/{z}/{x}/{y}.png` };
  });
  const coverage = { referenceTime: String(REFERENCE_TIME) };
  return respondFrom({ zarvoWeatherMap: { radarTiles: { coverage, frames } } });
}

export const wait = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));
