import { openAlertDetailIfLive } from '@/links/apply/alert-links';
import { dismissToRoot, navigate } from '@/links/apply/navigation-ref';
import { beginLinkWork, emitDeepLinkUrl } from '@/links/link-bus';
import { resolveUniversalLinkToSavedLocation } from '@/links/look-up/universal-links';
import type { DeepLinkSource } from '@/links/parse/attribution';
import { isWoeid, resolveDeepLinkRoute, toPlaceDeepLink } from '@/links/parse/deep-link';
import type { PushMessage } from '@packages/platform/push';
import { CURRENT_LOCATION_KEY, type LocationKey } from './notification-preferences-record';
import { logNotificationsEvent } from './notifications-log';
import { geohashOfSevereIdentity, isValidGeohash } from './subscriptions/desired-subscriptions';
import { loadStoredSevereReceipts } from './subscriptions/stored-receipts';

type NotificationMessageData = NonNullable<PushMessage['data']>;

const SEVERE_SOURCE = 'severe-notification';

const asText = (value: unknown) => (typeof value === 'string' ? value : undefined);

function asWoeid(value: unknown) {
  const woeid = Number(asText(value));
  return isWoeid(woeid) ? woeid : undefined;
}

const logMessageEvent = (code: string, message: string, data: NotificationMessageData) =>
  logNotificationsEvent({ code, message, metadata: { type: asText(data.type) ?? 'unknown' } });

const logSevereFailure = (code: string) => (error: unknown) =>
  logNotificationsEvent({ code, error, metadata: { type: 'severe' } });

/** The link bus selects the forecast page; the router only has to uncover the forecast. */
function navigateToDeepLink(url: string, source: DeepLinkSource, selectionSource = source) {
  const resolved = resolveDeepLinkRoute(url);
  if (!resolved) return;
  dismissToRoot();
  emitDeepLinkUrl(url, selectionSource === source ? { source } : { source, selectionSource });
  navigate(resolved.route);
}

async function navigateToSevereAlertDetail(key: LocationKey, alertId: string | undefined) {
  if (key === CURRENT_LOCATION_KEY) {
    dismissToRoot();
    emitDeepLinkUrl('zarvo-weather://current/alert-detail', { source: SEVERE_SOURCE });
    navigate({ pathname: '/alert-detail', params: alertId === undefined ? {} : { alertId } });
  } else {
    navigateToDeepLink(toPlaceDeepLink(key), SEVERE_SOURCE);
    await openAlertDetailIfLive(key, alertId, logSevereFailure('severe_tap_alert_check_failed'));
  }
}

/** A saved place wins over the current location: the device may have moved since the push was sent. */
async function findSevereTapKeyForGeohash(geohash: string): Promise<LocationKey | undefined> {
  const keys = (await loadStoredSevereReceipts())
    .filter(({ identity }) => geohashOfSevereIdentity(identity) === geohash)
    .flatMap((entry) => entry.keys);
  return keys.find((key) => key !== CURRENT_LOCATION_KEY) ?? keys[0];
}

async function routeSevereTap({ geohash, woeid, link, alertId }: NotificationMessageData) {
  const subscribedKey = isValidGeohash(geohash)
    ? await findSevereTapKeyForGeohash(geohash).catch(logSevereFailure('severe_tap_geohash_failed'))
    : undefined;
  const key = subscribedKey ?? asWoeid(woeid);
  if (key) return navigateToSevereAlertDetail(key, asText(alertId));
  if (typeof link !== 'string') return;

  const isSuperseded = beginLinkWork();
  const deepLink = await resolveUniversalLinkToSavedLocation(link).catch(
    logSevereFailure('severe_tap_link_failed'),
  );
  if (deepLink && !isSuperseded()) navigateToDeepLink(deepLink, SEVERE_SOURCE, 'universal-link');
}

/** Opens the forecast or the alert that a tapped notification is about. */
export async function routeFromMessage(message: PushMessage | null): Promise<void> {
  const data = message?.data;
  if (!data) return;
  logMessageEvent('notification_tapped', 'notifications: notification tapped', data);

  if (data.type === 'severe') return routeSevereTap(data);
  const woeid = asWoeid(data.woeid);
  if (data.type === 'daily' && woeid) navigateToDeepLink(toPlaceDeepLink(woeid), 'daily-notification');
}

export function logForegroundMessage({ data }: PushMessage): void {
  if (data)
    logMessageEvent(
      'foreground_message_received',
      'notifications: push received in foreground (suppressed)',
      data,
    );
}
