import type { ApolloClient } from '@apollo/client';
import { contentGatewayClient } from '@/graphql/client';
import { GetAlertsDocument, type WeatherAlertList } from '@/graphql/documents/alerts';
import { uncountedSuccess } from '@/graphql/link-chain/outage-links';
import { buildWeatherQueryInput } from '@/graphql/query-input';
import { isResponseNew } from '@/graphql/response-age';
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

/** Always from the network. When a response has no weather, the alerts are those that were cached before. */
async function queryAlerts(woeid: number, context?: ApolloClient.QueryOptions['context']) {
  const variables = buildVariables(woeid);
  if (!variables) return {};
  const request = { query: GetAlertsDocument, variables };
  const { data, error } = await contentGatewayClient.query({
    ...request,
    fetchPolicy: 'network-only',
    errorPolicy: 'all',
    context,
  });
  return {
    alerts: data?.zarvoWeatherData?.alerts,
    error:
      error ?? (isResponseNew(contentGatewayClient, request) ? undefined : new Error('No alerts received')),
  };
}

/** A failure goes to `onError` and yields an empty list. */
export async function fetchActiveAlerts(
  woeid: number,
  onError: (error: unknown) => void,
): Promise<ActiveAlertRef[]> {
  try {
    const { alerts, error } = await queryAlerts(woeid);
    if (error && !alerts) throw error;
    return toAlertRefs(alerts);
  } catch (error) {
    onError(error);
    return [];
  }
}

/** Whether an alert is active, or without an id any. Rejects when the response has failed and does not list it. */
export async function isAlertActive(woeid: number, alertId?: string): Promise<boolean> {
  const { alerts, error } = await queryAlerts(woeid, uncountedSuccess);
  const isActive = toAlertRefs(alerts).some(({ id }) => !alertId || id === alertId);
  if (error && !isActive) throw error;
  return isActive;
}

/** Caches the alerts that came with a link lookup, so that the alert sheets open without another request. */
export function seedActiveAlerts(woeid: number, alerts: WeatherAlertList): ActiveAlertRef[] {
  const variables = buildVariables(woeid);
  const data = { __typename: 'Query', zarvoWeatherData: { __typename: 'ZarvoWeatherData', alerts } };
  if (variables) contentGatewayClient.writeQuery({ query: GetAlertsDocument, variables, data });
  return toAlertRefs(alerts);
}
