/*
 * Words a card with the same completeness checks the cards use, so that the spoken text has
 * numbers exactly when the picture does. Three slots instead of four, for example, give only title
 * and location.
 */
import type { Translate } from '@/i18n';
import { isFiveDayCardNumbered, isTodayCardNumbered } from '../cards/card-model';
import type { ShareCardType } from '../share-types';
import type { CardContent } from './use-card-content';

/** A card in words, for screen readers. */
export function buildCardSummary(
  card: ShareCardType,
  { location, temperature, slots, rows }: Omit<CardContent, 'bands'>,
  t: Translate,
): string {
  const title = t(card === 'today' ? 'share.preview.titleToday' : 'share.preview.titleFiveDay');

  if (card === 'today' && isTodayCardNumbered(temperature, slots)) {
    // Inside this callback `temperature` is the slot's own and hides the current one, which the
    // summary below uses.
    const hours = slots.map(({ time, condition, temperature, precip }) =>
      precip
        ? t('share.preview.summaryHourWithPrecip', { time, condition, temperature, precip })
        : t('share.preview.summaryHour', { time, condition, temperature }),
    );
    return t('share.preview.summaryToday', { title, location, temperature, hours: hours.join('. ') });
  }

  if (card === '5day' && isFiveDayCardNumbered(rows)) {
    const days = rows.map(({ label: day, condition, low, high }) =>
      t('share.preview.summaryDay', { day, condition, low, high }),
    );
    return t('share.preview.summaryFiveDay', { title, location, days: days.join('. ') });
  }

  // Reached by either card type when its data is incomplete.
  return t('share.preview.summaryNumberless', { title, location });
}
