import { useEffect } from 'react';
import { logHandledError } from '@/core/telemetry';
import { getForegroundVisit, isFromEarlierVisit } from '@packages/platform/foreground-visit';
import { withRetries } from '@packages/platform/with-retries';
import { beginLinkWork } from '../link-bus';
import { type ActiveAlertRef, fetchActiveAlerts, isAlertActive } from '../look-up/active-alerts';
import { navigate } from './navigation-ref';

type SharedAlertRequest = {
  woeid: number;
  alertId: string;
  activeAlerts: Promise<ActiveAlertRef[]>;
  isSuperseded: () => boolean;
  /** The visit to the foreground in which its alert opened. */
  openedIn?: number;
};

export function openAlertDetail(woeid: number, alertId?: string): void {
  navigate({
    pathname: '/alert-detail',
    params: { woeid: String(woeid), ...(alertId && { alertId }) },
  });
}

/** A phone that has just woken up may still be connecting. */
const RETRY_PAUSES_MS = [1000, 2000, 4000, 8000];
/** Timers stop in the background. A retry after an hour there would open an alert that nobody expects any more. */
const LATEST_OPENING_MS = 60_000;

/**
 * For notification taps: opens the alert, or without an id any alert, only if the service still lists it. Opens nothing
 * once the user has turned the page, or opened another notification or link.
 */
export async function openAlertDetailIfLive(
  woeid: number,
  alertId: string | undefined,
  onError: (error: unknown) => void,
): Promise<void> {
  const isSuperseded = beginLinkWork();
  const tappedAt = Date.now();
  const isAwaited = () => !isSuperseded() && Date.now() - tappedAt <= LATEST_OPENING_MS;
  const lookUp = async () => isAwaited() && (await isAlertActive(woeid, alertId));
  try {
    if ((await withRetries(lookUp, RETRY_PAUSES_MS)) && isAwaited()) openAlertDetail(woeid, alertId);
  } catch (error) {
    onError(error);
  }
}

/** A shared link may be opened days later. If its alert has ended, the place's other alerts show instead. */
function openLiveAlert({ woeid, alertId }: SharedAlertRequest, alerts: ActiveAlertRef[]) {
  const now = Date.now() / 1000;
  const liveIds = alerts.filter(({ endTime }) => endTime <= 0 || endTime > now).map(({ id }) => id);
  if (liveIds.includes(alertId)) openAlertDetail(woeid, alertId);
  else if (liveIds.length === 1) openAlertDetail(woeid, liveIds[0]);
  else if (liveIds.length > 1) navigate({ pathname: '/alert-list', params: { woeid: String(woeid) } });
}

const reportFailure = (error: unknown) => logHandledError(error, { feature: 'share', stage: 'alert-link' });

/** Identifies the newest navigation stack. Android may unmount the last one after the next has mounted. */
let mountedStack: object | undefined;
let latestRequest: SharedAlertRequest | undefined;

/** If the stack is replaced before the alerts arrive, the next one opens them. */
async function openSharedAlert(request: SharedAlertRequest, stack: object) {
  const alerts = await request.activeAlerts;
  if (stack !== mountedStack || request.isSuperseded()) return;
  request.openedIn = getForegroundVisit();
  openLiveAlert(request, alerts);
}

const deliver = (request: SharedAlertRequest, stack: object) =>
  void openSharedAlert(request, stack).catch(reportFailure);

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
  const request: SharedAlertRequest = {
    woeid,
    alertId,
    activeAlerts: activeAlerts ? Promise.resolve(activeAlerts) : fetchActiveAlerts(woeid, reportFailure),
    isSuperseded: beginLinkWork(),
  };
  latestRequest = request;
  // On the next turn: the router first opens the path that intake returns, which would close the sheet again.
  const stack = mountedStack;
  if (stack) setTimeout(() => deliver(request, stack), 0);
}

// Outside the hook: there the React Compiler would take the module variables for constants.
function startDelivery(): () => void {
  const stack = {};
  mountedStack = stack;
  if (latestRequest && !isFromEarlierVisit(latestRequest.openedIn)) deliver(latestRequest, stack);
  return () => {
    if (mountedStack === stack) mountedStack = undefined;
  };
}

export function useSharedAlertDetail(): void {
  useEffect(() => startDelivery(), []);
}
