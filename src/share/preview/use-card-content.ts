/*
 * Loads current conditions and the daily forecast for a place and shapes them into what the two
 * cards show. Both queries take the same input, and the results pass through the card model's
 * builders. The content object exists even before any data arrives, so callers must check
 * `isPending` before treating it as real.
 */
import { useUnitsPreference } from '@/core/units';
import { GetCurrentConditionsDocument, GetDailyForecastDocument } from '@/graphql/documents';
import { cacheFirst, type WeatherQueryInput } from '@/graphql/query-input';
import { useWeatherQuery } from '@/graphql/use-weather-query';
import { useCurrentLanguage, useTranslation } from '@/i18n';
import { fiveDayCardBand, NUMBERLESS_BAND, todayCardBand } from '../cards/card-bands';
import {
  buildFiveDayRows,
  buildTodaySlots,
  isFiveDayCardNumbered,
  isTodayCardNumbered,
  type ShareFiveDayRow,
  shareLocationName,
  type ShareTodaySlot,
} from '../cards/card-model';
import { toShareUnit } from '../share-links';
import type { ShareBand, ShareCardType } from '../share-types';
import type { SharePlace } from '../use-share-place';

export type CardContent = {
  location: string;
  /**
   * Null when the conditions carry no temperature text.
   */
  temperature: string | null;
  slots: ShareTodaySlot[];
  rows: ShareFiveDayRow[];
  /**
   * One band per card, since each card derives its own from different data.
   */
  bands: Record<ShareCardType, ShareBand>;
};

/** What both cards show of a place's weather, as of `nowSeconds`. */
export function useCardContent(
  input: WeatherQueryInput | null,
  place: SharePlace | null | undefined,
  nowSeconds: number,
): { content: CardContent; isPending: boolean } {
  const { t } = useTranslation();
  const locale = useCurrentLanguage();
  const { resolvedUnitSystem } = useUnitsPreference();
  const current = useWeatherQuery(GetCurrentConditionsDocument, cacheFirst(input));
  const daily = useWeatherQuery(GetDailyForecastDocument, cacheFirst(input));

  // The empty object lets the destructuring work before the data arrives; both names are then
  // undefined.
  const { location, conditions } = current.data?.zarvoWeatherData ?? {};
  const forecasts = daily.data?.zarvoWeatherData?.forecasts;
  // Null entries are dropped here, so the builders receive real hours and days, or an empty list
  // when there is no forecast.
  const hours = forecasts?.today?.hours?.filter((hour) => hour !== null) ?? [];
  const days = forecasts?.daily?.days?.filter((day) => day !== null) ?? [];
  const timeZone = location?.timezoneId ?? undefined;

  const temperature = conditions?.temperature?.valueText ?? null;
  const slots = buildTodaySlots(hours, nowSeconds);
  const rows = buildFiveDayRows(days, { locale, timeZone }, t('conditions.details.today'), nowSeconds);
  const unit = toShareUnit(resolvedUnitSystem);
  // A card with no number to show gets the neutral `NUMBERLESS_BAND` and not one worked out from
  // missing values. The today card is judged by its temperature and slots, the five day card by
  // its rows.
  const bands = {
    today: isTodayCardNumbered(temperature, slots)
      ? todayCardBand(conditions?.temperature, unit)
      : NUMBERLESS_BAND,
    '5day': isFiveDayCardNumbered(rows) ? fiveDayCardBand(days, unit) : NUMBERLESS_BAND,
  };

  // The name comes from the weather data first, then from `place`, which can fill in before the
  // query answers. Either query still loading keeps both cards pending.
  return {
    content: { location: shareLocationName(location ?? place ?? {}), temperature, slots, rows, bands },
    isPending: current.loading || daily.loading,
  };
}
