/*
 * Renders the announcement card against a mocked feature switch and widget promotion, and checks
 * in which states of the promotion the card gives way.
 */
import { render, screen } from '@testing-library/react';
import { DisplayPreferenceContext } from '@/core/appearance';
import type { DisplayPreferenceState } from '@/core/appearance/display-preference-provider';
import { createStore } from '@/core/store';
import '@/i18n/set-up';
import { DisplayAnnouncementCard } from './display-announcement-card';

/**
 * The mocks read this object on each call, so a test can fill it after the modules have loaded, as
 * long as it does so before rendering.
 */
const app = vi.hoisted(() => ({ features: {}, promo: {} }));
vi.mock('expo-router', () => ({ default: {} }));
vi.mock('@/core/features', () => ({ useFeatures: () => app.features }));
vi.mock('@/widgets', () => ({ useWidgetPromo: () => app.promo }));

/**
 * A promotion that can appear. Each case overrides only the fields it is about.
 */
const eligible = { isHydrated: true, canShowAtLaunch: true, isPinCapabilityResolved: true, canPin: true };

it.each([
  ['is switched off', false, {}, true],
  ['can show', true, {}, false],
  ['has not hydrated', true, { isHydrated: false, canShowAtLaunch: false }, false],
  ['may yet be able to pin', true, { isPinCapabilityResolved: false, canPin: false }, false],
  ['cannot pin', true, { canPin: false }, true],
  ['was dismissed before this launch', true, { canShowAtLaunch: false }, true],
])('yields or not to a widget promotion that %s', (_, androidWidgetPromo, promo, isShown) => {
  // Both keys are replaced whole, so nothing is left over from the case before.
  Object.assign(app, { features: { androidWidgetPromo }, promo: { ...eligible, ...promo } });
  const store = createStore({ showAnnouncement: true, initialPreference: 'dark' } as DisplayPreferenceState);
  render(
    <DisplayPreferenceContext value={store}>
      <DisplayAnnouncementCard />
    </DisplayPreferenceContext>,
  );
  // `queryByText` returns null for a missing text, where `getByText` would throw.
  expect(screen.queryByText('Choose your display') !== null).toBe(isShown);
});
