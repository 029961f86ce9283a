import { router } from 'expo-router';
import { useEffect } from 'react';
import { logHandledError } from '@/core/telemetry';
import { beginLinkWork } from '../link-bus';
import { type ActiveAlertRef, fetchActiveAlerts } from '../look-up/active-alerts';

type SharedAlertRequest = {
  woeid: number;
  alertId: string;
  activeAlerts: Promise<ActiveAlertRef[]>;
  isSuperseded: () => boolean;
};

export function openAlertDetail(woeid: number, alertId?: string): void {
  router.navigate({
    pathname: '/alert-detail',
    params: { woeid: String(woeid), ...(alertId && { alertId }) },
  });
}

/** For notification taps: opens the alert, or without an id any alert, only if the service still lists it. */
export async function openAlertDetailIfLive(
  woeid: number,
  alertId: string | undefined,
  onError: (error: unknown) => void,
): Promise<void> {
  const alerts = await fetchActiveAlerts(woeid, onError);
  if (alerts.some(({ id }) => !alertId || id === alertId)) openAlertDetail(woeid, alertId);
}

/** A shared link may be opened days later. If its alert has ended, the place's other alerts show instead. */
async function openSharedAlert({ woeid, alertId, activeAlerts, isSuperseded }: SharedAlertRequest) {
  const alerts = await activeAlerts;
  if (isSuperseded()) return;
  const now = Date.now() / 1000;
  const liveIds = alerts.filter(({ endTime }) => endTime <= 0 || endTime > now).map(({ id }) => id);

  if (liveIds.includes(alertId)) openAlertDetail(woeid, alertId);
  else if (liveIds.length === 1) openAlertDetail(woeid, liveIds[0]);
  else if (liveIds.length > 1) router.navigate({ pathname: '/alert-list', params: { woeid: String(woeid) } });
}

const reportFailure = (error: unknown) => logHandledError(error, { feature: 'share', stage: 'alert-link' });

let isStackMounted = false;
let queuedRequest: SharedAlertRequest | null = null;

function deliver(request: SharedAlertRequest) {
  if (isStackMounted) openSharedAlert(request).catch(reportFailure);
  else queuedRequest = request;
}

/** Hands a shared alert from link intake to the navigation stack, which may not have mounted yet. */
export function requestSharedAlertDetail({
  woeid,
  alertId,
  activeAlerts,
}: {
  woeid: number;
  alertId: string;
  activeAlerts?: ActiveAlertRef[];
}): void {
  const request = {
    woeid,
    alertId,
    activeAlerts: activeAlerts ? Promise.resolve(activeAlerts) : fetchActiveAlerts(woeid, reportFailure),
    isSuperseded: beginLinkWork(),
  };
  // On the next turn: the router first opens the path that intake returns, which would close the sheet again.
  if (isStackMounted) setTimeout(() => deliver(request), 0);
  else queuedRequest = request;
}

// Outside the hook: there the React Compiler would replace `request` with a later read of `queuedRequest`.
function startDelivery(): () => void {
  const request = queuedRequest;
  isStackMounted = true;
  queuedRequest = null;
  if (request) deliver(request);
  return () => {
    isStackMounted = false;
  };
}

export function useSharedAlertDetail(): void {
  useEffect(() => startDelivery(), []);
}
