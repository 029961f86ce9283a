/*
 * Checks the summary functions against the real translations, merging each case's change into a
 * complete set of settings.
 */
import { i18n, type Translate } from '@/i18n';
import '@/i18n/set-up';
import type { NotificationPreferences } from '@/notifications/notification-preferences-record';
import { type NotificationSummary, summarizeDaily, summarizeSevere } from './notification-summary';

const context = { t: i18n.t as Translate, savedLocations: [{ woeid: 1, name: 'Oslo' }] };
/**
 * A key with no saved place, so no name can be found for it.
 */
const UNSAVED = 2;

// With both lists empty the location warning wins. An unsaved place vanishes without leaving a
// separator, and tiers given as moderate, extreme come out with extreme first.
it.each<[Partial<NotificationPreferences['severe']>, NotificationSummary]>([
  [{ enabled: false }, { trailingValue: 'Off' }],
  [
    { locations: [], severities: [] },
    { subtitle: 'Add a location.', subtitleIsAlert: true },
  ],
  [{ severities: [] }, { subtitle: 'Select at least one severity.', subtitleIsAlert: true }],
  [{ locations: [UNSAVED] }, { subtitle: 'Severe', tiers: ['severe'] }],
  [
    { severities: ['moderate', 'extreme'], locations: ['current', UNSAVED, 1] },
    { subtitle: 'Extreme & Moderate · Current location, Oslo', tiers: ['extreme', 'moderate'] },
  ],
])('summarizes severe settings with %j', (change, summary) => {
  const severe = { enabled: true, severities: ['severe' as const], locations: [1], ...change };
  expect(summarizeSevere(severe, context)).toEqual(summary);
});

it.each<[Partial<NotificationPreferences['daily']>, NotificationSummary]>([
  [{ enabled: false }, { trailingValue: 'Off' }],
  [{ locations: [] }, { subtitle: 'Add a location.', subtitleIsAlert: true }],
  [{}, { subtitle: '7:30 AM · Oslo' }],
])('summarizes daily settings with %j', (change, summary) => {
  // The label is passed in ready-made, so the stored '07:30' has no influence on the expected
  // text.
  const daily = { enabled: true, time: '07:30', locations: [1], ...change };
  expect(summarizeDaily(daily, '7:30 AM', context)).toEqual(summary);
});
