import { act, fireEvent, screen } from '@testing-library/react';
import type { SavedLocations } from '@/core/places';
import { SavedLocationsContext } from '@/core/places';
import { createStore } from '@/core/store';
import { PagerControllerProvider } from '@/pager/pager-controller';
import { renderOnPage } from './testing';
import { getPageDotsWidth, Toolbar } from './toolbar';

const router = vi.hoisted(() => ({
  push: vi.fn<(route: string) => void>(),
  navigate: vi.fn<(route: string) => void>(),
  onFocus: () => {},
}));
vi.mock('expo-router', () => ({
  default: {
    useRouter: () => router,
    useFocusEffect: (effect: () => void) => void (router.onFocus = effect),
  },
}));

function renderToolbar(woeids: number[]) {
  const places = createStore({
    savedLocations: woeids.map((woeid) => ({ woeid, name: 'Somewhere', contextLabel: '' })),
    selectedWoeid: null,
    isHydrated: true,
  } as unknown as SavedLocations);
  return renderOnPage(
    <SavedLocationsContext value={places}>
      <PagerControllerProvider>
        <Toolbar />
      </PagerControllerProvider>
    </SavedLocationsContext>,
    { location: { hasCurrentLocation: false } },
  );
}

it('has a dot for each page, once there are several', () => {
  renderToolbar([1, 2, 3]);
  const selected = () => screen.getByRole('tab', { selected: true }).getAttribute('aria-label');
  expect(selected()).toBe('Page 1 of 3');
  fireEvent.click(screen.getByRole('tab', { name: 'Page 3 of 3' }));
  expect(selected()).toBe('Page 3 of 3');
});

it('has no dots for a single page', () => {
  renderToolbar([1]);
  expect(screen.queryByRole('tab')).toBeNull();
  fireEvent.click(screen.getByRole('button', { name: 'Search places' }));
  expect(router.navigate).toHaveBeenCalledWith('/places');
});

it('returns focus to the settings button, but only after the preferences', () => {
  vi.useFakeTimers();
  renderToolbar([1]);
  const button = screen.getByRole('button', { name: 'Settings' });
  const comeBack = () => {
    router.onFocus();
    act(() => void vi.advanceTimersByTime(500));
    return document.activeElement === button;
  };
  expect(comeBack()).toBe(false);
  fireEvent.click(button);
  expect(router.push).toHaveBeenCalledWith('/preferences');
  expect(comeBack()).toBe(true);
  act(() => button.blur());
  expect(comeBack()).toBe(false);
  vi.useRealTimers();
});

it.each([
  [300, 64],
  [411, 171],
  [800, 272],
])('in a window %d points wide, limits the dots to %d points', (windowWidth, width) => {
  expect(getPageDotsWidth(windowWidth)).toBe(width);
});
