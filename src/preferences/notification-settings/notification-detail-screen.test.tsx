/*
 * Renders the routed screen for the severe type twice, before and after the stored feature flags
 * arrive, with both detail screens replaced by plain text.
 */
import { render } from '@testing-library/react';
import { NotificationDetailScreen } from './notification-detail-screen';

/**
 * Hoisted because the mock factories run before the module body. The mocked hooks read this object
 * on each call, so changing it and rendering again acts like the flags arriving.
 */
const flags = vi.hoisted(() => ({ areApplied: false, hasSevereSettings: false }));
vi.mock('@/core/features', () => ({
  useFeatures: () => ({ notificationSettings: true }),
  useFeatureFlagsCacheApplied: () => flags.areApplied,
  useSevereNotificationSettings: () => flags.hasSevereSettings,
}));
vi.mock('expo-router', () => ({
  default: {
    useLocalSearchParams: () => ({ type: 'severe' }),
    Redirect: ({ href }: { href: string }) => `redirect to ${href}`,
  },
}));
vi.mock('@/analytics', () => ({ useScreenView: () => {} }));
vi.mock('./daily-notification-detail', () => ({ DailyNotificationDetail: () => 'daily settings' }));
vi.mock('./severe-notification-detail', () => ({ SevereNotificationDetail: () => 'severe settings' }));

it.each([
  [true, 'severe settings'],
  [false, 'redirect to /+not-found'],
])('the severe route waits for the stored flags; with its flag %s: %s', (hasSevereSettings, outcome) => {
  // The object is shared by both cases, so each starts by resetting it.
  Object.assign(flags, { areApplied: false, hasSevereSettings: false });
  const { container, rerender } = render(<NotificationDetailScreen />);
  expect(container.textContent).toBe('');

  Object.assign(flags, { areApplied: true, hasSevereSettings });
  rerender(<NotificationDetailScreen />);
  expect(container.textContent).toBe(outcome);
});
