import type { WeatherAlert, WeatherAlertList } from '@/graphql/documents/alerts';

export type AlertsData = { zarvoWeatherData?: { alerts?: WeatherAlertList | null } | null } | undefined;

export const activeAlerts = (data: AlertsData): WeatherAlert[] =>
  data?.zarvoWeatherData?.alerts?.active?.filter((alert) => alert !== null) ?? [];
