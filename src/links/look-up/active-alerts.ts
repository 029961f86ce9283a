import { contentGatewayClient } from '@/graphql/client';
import { GetAlertsDocument, type WeatherAlertList } from '@/graphql/documents/alerts';
import { buildWeatherQueryInput } from '@/graphql/query-input';
import { getCurrentLanguage } from '@/i18n/i18n';

/** `endTime` is in epoch seconds; 0 or less means that the alert has no end. */
export type ActiveAlertRef = { id: string; endTime: number };

function buildVariables(woeid: number) {
  const input = buildWeatherQueryInput({ woeid });
  return input && { ...input, lang: getCurrentLanguage() };
}

/** The schema allows null entries and entries without an id. They are skipped. */
const toAlertRefs = (alerts: WeatherAlertList | null | undefined): ActiveAlertRef[] =>
  (alerts?.active ?? []).flatMap((alert) =>
    alert?.id ? [{ id: String(alert.id), endTime: alert.endTime ?? 0 }] : [],
  );

/** Always from the network. */
export async function requestActiveAlerts(woeid: number): Promise<ActiveAlertRef[]> {
  const variables = buildVariables(woeid);
  if (!variables) return [];
  const { data, error } = await contentGatewayClient.query({
    query: GetAlertsDocument,
    variables,
    fetchPolicy: 'network-only',
    errorPolicy: 'all',
  });
  const alerts = data?.zarvoWeatherData?.alerts;
  if (error && !alerts) throw error;
  return toAlertRefs(alerts);
}

/** A failure goes to `onError` and yields an empty list. */
export async function fetchActiveAlerts(
  woeid: number,
  onError: (error: unknown) => void,
): Promise<ActiveAlertRef[]> {
  try {
    return await requestActiveAlerts(woeid);
  } catch (error) {
    onError(error);
    return [];
  }
}

/** Caches the alerts that came with a link lookup, so that the alert sheets open without another request. */
export function seedActiveAlerts(woeid: number, alerts: WeatherAlertList): ActiveAlertRef[] {
  const variables = buildVariables(woeid);
  const data = { __typename: 'Query', zarvoWeatherData: { __typename: 'ZarvoWeatherData', alerts } };
  if (variables) contentGatewayClient.writeQuery({ query: GetAlertsDocument, variables, data });
  return toAlertRefs(alerts);
}
