import { router } from 'expo-router';
import { ModuleImpression } from '@/analytics';
import { useUnitsPreference } from '@/core/units';
import {
  GetAlertsDocument,
  GetCurrentConditionsDocument,
  GetDailyForecastDocument,
} from '@/graphql/documents';
import { useLocationScreenWeatherQuery } from '@/pager/location-screen-context';
import { BrandPartnershipCardView } from './brand-partnership-card-view';
import { campaign } from './campaign';
import { useBrandPartnershipDismiss } from './dismissal';
import { MODULE_NAME, trackMarketingTap } from './marketing-tap';
import { isNight, maxAlertSeverity, resolveVerdict, toFahrenheit, toMph } from './verdict';

const toIsoTime = (epochSeconds: number | null) =>
  epochSeconds === null ? null : new Date(epochSeconds * 1000).toJSON();

/** Rates today's weather. Renders nothing without a daily forecast or under a red alert. */
export function SummerReport() {
  'use no memo';
  // oxlint-disable-next-line react/purity -- Day or night is decided anew at every render, without a timer.
  const now = new Date();
  const { resolvedUnitSystem: units } = useUnitsPreference();
  const { dismiss } = useBrandPartnershipDismiss();
  const forecast = useLocationScreenWeatherQuery(GetDailyForecastDocument).data?.zarvoWeatherData;
  const current = useLocationScreenWeatherQuery(GetCurrentConditionsDocument).data?.zarvoWeatherData;
  const alerts = useLocationScreenWeatherQuery(GetAlertsDocument).data?.zarvoWeatherData?.alerts;

  const today = forecast?.forecasts?.daily?.days?.[0];
  const conditions = current?.conditions;
  const verdict = resolveVerdict({
    precipitationProbability: today?.precipitationProbability?.value,
    temperatureF: toFahrenheit(conditions?.feelsLike?.value ?? today?.highTemperature?.value, units),
    windGustMph: toMph(conditions?.wind?.gustSpeed?.value, units),
    maxAlertSeverity: maxAlertSeverity((alerts?.active ?? []).map((alert) => alert?.severity)),
  });
  if (!today || !verdict) return null;

  return (
    <ModuleImpression name={MODULE_NAME}>
      <BrandPartnershipCardView
        verdict={verdict}
        night={isNight(now, toIsoTime(today.sunriseTime), toIsoTime(today.sunsetTime))}
        onPress={() => {
          trackMarketingTap('expand', campaign.sheetName);
          router.push('/brand-partnership');
        }}
        onDismiss={() => {
          trackMarketingTap('close', 'next');
          dismiss();
        }}
      />
    </ModuleImpression>
  );
}
