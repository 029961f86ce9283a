import { getForegroundVisit, isFromEarlierVisit } from '@packages/platform/foreground-visit';
import type { IncomingLink } from '@packages/platform/incoming-links';
import { requestSharedAlertDetail } from './apply/alert-links';
import { logAppOpen } from './apply/app-open';
import { openBrowserTab, openInBrowser, reportLinkFailure } from './apply/browser-fallback';
import { dismissToRoot } from './apply/navigation-ref';
import { beginLinkWork, cancelPendingDeepLinks, emitDeepLinkUrl } from './link-bus';
import { resolveUniversalLinkTarget } from './look-up/universal-links';
import { attributeAcceptedLink, parseSharedAlertId } from './parse/attribution';
import { getTargetWoeid, resolveDeepLinkRoute, toRouterPath } from './parse/deep-link';
import { isUniversalLink, isWebUrl } from './parse/web-link';

async function routeUniversalLink({ path, initial }: IncomingLink): Promise<string | null> {
  const alertId = parseSharedAlertId(path);
  const isSuperseded = beginLinkWork();
  const target = await resolveUniversalLinkTarget(path, { withAlerts: alertId !== null });

  // During the lookup the user chose a page or opened another link. That stays selected.
  if (isSuperseded()) {
    if (!target) void openBrowserTab(path);
    else if (target.kind === 'location') void logAppOpen(attributeAcceptedLink(path));
    return null;
  }

  if (target?.kind === 'app-route') {
    cancelPendingDeepLinks();
    if (!initial) dismissToRoot();
    return target.route;
  }

  const resolved = target && resolveDeepLinkRoute(target.deepLink);
  if (!resolved) return openInBrowser(path);
  if (!initial) dismissToRoot();
  emitDeepLinkUrl(target.deepLink, { ...attributeAcceptedLink(path), autoSaveLocation: target.location });
  const woeid = getTargetWoeid(resolved.intent);
  if (alertId && woeid) requestSharedAlertDetail({ woeid, alertId, activeAlerts: target.activeAlerts });
  return toRouterPath(target.deepLink);
}

function routeAppLink({ path, initial }: IncomingLink): string | null {
  // A web link that is still being looked up would close the screen that this one opens. An ordinary launch, for which
  // the router passes the application's bare URL, opens none.
  if (!initial || toRouterPath(path) !== '/') beginLinkWork();
  const attribution = attributeAcceptedLink(path);
  const resolved = resolveDeepLinkRoute(path);

  if (!resolved && !isWebUrl(path)) {
    if (attribution.source === 'widget') emitDeepLinkUrl(path, attribution);
    return toRouterPath(path);
  }

  if (!initial) dismissToRoot();
  if (!resolved) return '/';
  emitDeepLinkUrl(path, attribution);
  return toRouterPath(path);
}

async function routeLink(link: IncomingLink): Promise<string | null> {
  const { path } = link;
  const isUniversal = isUniversalLink(path);
  try {
    return isUniversal ? await routeUniversalLink(link) : routeAppLink(link);
  } catch (error) {
    if (!isUniversal) return isWebUrl(path) ? null : toRouterPath(path);
    reportLinkFailure(error, 'rewrite');
    return openInBrowser(path);
  }
}

/** The latest link that came while the application was running. */
let latest: { path: string; receivedIn: number; route: Promise<string | null> } | undefined;

/**
 * Decides which path the router opens for an incoming link; null opens nothing. For the launch link this runs
 * before any provider has mounted, so it reads storage and the cache, and selects the page through the link bus.
 */
export function redirectSystemPath(link: IncomingLink): Promise<string | null> {
  const { path, initial } = link;
  // The link that makes Android start React again comes twice: to the old root, and as the launch link of the new one.
  if (initial && latest?.path === path && !isFromEarlierVisit(latest.receivedIn)) return latest.route;
  const route = routeLink(link);
  if (!initial) latest = { path, receivedIn: getForegroundVisit(), route };
  return route;
}
