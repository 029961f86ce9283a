import { act, fireEvent, screen } from '@testing-library/react';
import { NoCurrentLocationScreen } from './no-current-location-screen';
import { renderOnPage } from './testing';

const spies = vi.hoisted(() => ({
  push: vi.fn<(route: unknown) => void>(),
  showAlert: vi.fn<(alert: { title: string }) => void>(),
  logHandledError: vi.fn<(error: Error, attributes: object) => void>(),
}));
vi.mock('expo-router', () => ({ default: { useRouter: () => spies } }));
vi.mock('@packages/platform/alert', () => ({ showAlert: spies.showAlert }));
vi.mock('@/core/telemetry', async (original) => ({
  ...(await original<object>()),
  logHandledError: spies.logHandledError,
}));

const allow = () => act(async () => void fireEvent.click(screen.getByText('Allow location')));

it('requests the permission, and reports a failed request', async () => {
  const failure = new Error('The permission cannot be read');
  const requestPermission = vi.fn<() => Promise<never>>().mockRejectedValue(failure);
  renderOnPage(<NoCurrentLocationScreen />, { location: { canAskAgain: true, requestPermission } });
  await allow();
  expect(requestPermission).toHaveBeenCalledOnce();
  expect(spies.logHandledError.mock.calls).toEqual([
    [failure, { feature: 'location', stage: 'permission_request' }],
  ]);
});

it('shows the settings dialog once the permission cannot be requested again', async () => {
  renderOnPage(<NoCurrentLocationScreen />, { location: { canAskAgain: false } });
  await allow();
  expect(spies.showAlert.mock.lastCall?.[0].title).toBe('Turn on location');
});

it('opens the place search', () => {
  renderOnPage(<NoCurrentLocationScreen />);
  fireEvent.click(screen.getByText('Add place'));
  expect(spies.push).toHaveBeenCalledWith({ pathname: '/places', params: { mode: 'search' } });
});
