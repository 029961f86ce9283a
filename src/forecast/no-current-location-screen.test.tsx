import { act, fireEvent, screen } from '@testing-library/react';
import { NoCurrentLocationScreen } from './no-current-location-screen';
import { renderOnPage } from './testing';

const spies = vi.hoisted(() => ({
  push: vi.fn<(route: unknown) => void>(),
  showAlert: vi.fn<(alert: { title: string }) => void>(),
  logHandledError: vi.fn<(error: Error, attributes: object) => void>(),
}));
vi.mock('expo-router', () => ({ default: { useRouter: () => spies } }));
vi.mock('@platform/alert', () => ({ showAlert: spies.showAlert }));
vi.mock('@/core/telemetry', async (original) => ({
  ...(await original<object>()),
  logHandledError: spies.logHandledError,
}));

const allow = () => act(async () => void fireEvent.click(screen.getByText('Allow location')));

it('asks for the permission, and reports when that fails', async () => {
  const failure = new Error('The permission cannot be read');
  const requestPermission = vi.fn<() => Promise<never>>().mockRejectedValue(failure);
  renderOnPage(<NoCurrentLocationScreen />, { location: { canAskAgain: true, requestPermission } });
  await allow();
  expect(requestPermission).toHaveBeenCalledOnce();
  expect(spies.logHandledError.mock.calls).toEqual([
    [failure, { feature: 'location', stage: 'permission_request' }],
  ]);
});

it('explains the way to the settings once the system no longer asks', async () => {
  renderOnPage(<NoCurrentLocationScreen />, { location: { canAskAgain: false } });
  await allow();
  expect(spies.showAlert.mock.lastCall?.[0].title).toBe('Turn on location');
});

it('leads to the search for a place', () => {
  renderOnPage(<NoCurrentLocationScreen />);
  fireEvent.click(screen.getByText('Add place'));
  expect(spies.push).toHaveBeenCalledWith({ pathname: '/places', params: { mode: 'search' } });
});
