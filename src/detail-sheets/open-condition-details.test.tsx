import { renderHook } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { type DeviceLocation, LocationContext } from '@/core/location';
import { createStore } from '@/core/store';
import { LocationScreenProvider } from '@/pager/location-screen-context';
import { ZAnalytics } from '@packages/analytics';
import { useOpenConditionDetails } from './open-condition-details';

const spies = vi.hoisted(() => ({
  push: vi.fn<(route: object) => void>(),
  features: { clickthroughConditionsEnabled: true },
}));
vi.mock('expo-router', () => ({ default: { router: spies } }));
vi.mock('@/core/features', () => ({ useFeatures: () => spies.features }));

const london = { type: 'saved', woeid: 1019 } as const;
const here = { type: 'current', woeid: null } as const;

function renderOpener(
  moduleName: Parameters<typeof useOpenConditionDetails>[0],
  page: typeof london | typeof here = london,
) {
  const wrapper = ({ children }: PropsWithChildren) => (
    <LocationContext value={createStore({ location: null } as DeviceLocation)}>
      <LocationScreenProvider page={page} centroidCoordinates={null}>
        {children}
      </LocationScreenProvider>
    </LocationContext>
  );
  return renderHook(() => useOpenConditionDetails(moduleName), { wrapper }).result.current;
}

it('opens at most once a second across all cards, and logs every tap', () => {
  const logEvent = vi.fn<(event: { params: object }) => void>();
  ZAnalytics.setLogger({ logEvent });
  const openFromMoon = renderOpener('moon')!;
  const openFromTiles = renderOpener('assorted_conditions', here)!;

  vi.useFakeTimers({ now: 10_000 });
  openFromMoon('moon');
  vi.setSystemTime(10_999);
  openFromTiles('uvIndex');
  expect(spies.push.mock.calls).toEqual([
    [{ pathname: '/condition-details', params: { condition: 'moon', woeid: 1019 } }],
  ]);
  expect(logEvent.mock.calls.map(([{ params }]) => params)).toMatchObject([
    { zEventDescription: 'condition_details_tap', zModuleName: 'moon', zLinkText: 'moon' },
    { zModuleName: 'assorted_conditions', zLinkText: 'uv-index' },
  ]);

  vi.setSystemTime(11_000);
  openFromTiles('uvIndex');
  expect(spies.push).toHaveBeenLastCalledWith({
    pathname: '/condition-details',
    params: { condition: 'uvIndex' },
  });

  // The clock was set back.
  vi.setSystemTime(5_000);
  openFromMoon('moon');
  expect(spies.push).toHaveBeenCalledTimes(3);
  vi.useRealTimers();
});

it('returns no handler while the feature flag is off', () => {
  spies.features = { clickthroughConditionsEnabled: false };
  expect(renderOpener('moon')).toBeUndefined();
});
