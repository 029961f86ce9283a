import { MAX_WOEID } from '@/graphql/query-input';

type DeepLinkTarget = { kind: 'current' } | { kind: 'woeid'; woeid: number };
type AlertRoute = '/alert-list' | '/alert-detail';

/** What `zarvo-weather://<target>/<route>/<alert index>` asks for. A malformed segment counts as absent. */
export type DeepLinkIntent = { target?: DeepLinkTarget; route?: AlertRoute; alertIndex?: number };

type DeepLinkRoute = {
  route: { pathname: AlertRoute | '/'; params: { woeid?: string; alertIndex?: string } };
  intent: DeepLinkIntent;
};

const SCHEME = /^[a-z][a-z\d+.-]*:\/\//i;
/** Far above any genuine link. A longer one is passed neither to the service nor to the router. */
export const MAX_LINK_LENGTH = 2048;

export const isWoeid = (value: unknown): value is number =>
  typeof value === 'number' && Number.isInteger(value) && value >= 1 && value <= MAX_WOEID;

export const toPlaceDeepLink = (woeid: number): string => `zarvo-weather://${woeid}`;

export const getTargetWoeid = ({ target }: DeepLinkIntent): number | undefined =>
  target?.kind === 'woeid' ? target.woeid : undefined;

function parseTarget(segment: string | undefined): DeepLinkTarget | undefined {
  if (segment === 'current') return { kind: 'current' };
  const woeid = Number(segment);
  return isWoeid(woeid) ? { kind: 'woeid', woeid } : undefined;
}

export function parseDeepLinkSegments([target, route, index]: readonly string[]): DeepLinkIntent {
  const alertIndex = Number(index);
  return {
    target: parseTarget(target),
    route: route === 'alert-list' || route === 'alert-detail' ? `/${route}` : undefined,
    alertIndex: Number.isSafeInteger(alertIndex) && alertIndex >= 0 ? alertIndex : undefined,
  };
}

/** The non-empty segments between the scheme and the query. The host of a web link is the first. */
function splitSegments(url: string): string[] {
  const [path = ''] = url.replace(SCHEME, '').split(/[?#]/, 1);
  return path.split('/').filter(Boolean);
}

export const parseDeepLinkUrl = (url: string): DeepLinkIntent => parseDeepLinkSegments(splitSegments(url));

/** Null when the link names neither a place nor a sheet. */
export function resolveDeepLinkRoute(url: string): DeepLinkRoute | null {
  const intent = parseDeepLinkUrl(url);
  const { target, route, alertIndex } = intent;
  if (!target && !route) return null;

  // The forecast takes no place parameter: its page is selected through the link bus.
  const woeid = route && getTargetWoeid(intent);
  const params = {
    ...(woeid !== undefined && { woeid: String(woeid) }),
    ...(alertIndex !== undefined && { alertIndex: String(alertIndex) }),
  };
  return { route: { pathname: route ?? '/', params }, intent };
}

/** Covers the names of all route files. Other characters can make the router's parser throw. */
const ROUTE_SEGMENT = /^[\w+-]+$/;

/** Without a leading "//" or a scheme, which the router would open externally. */
const toHref = (pathname: string, params: Record<string, string> | string): string =>
  [pathname, new URLSearchParams(params).toString()].filter(Boolean).join('?');

/**
 * An app link as a path for the router, rebuilt from what has been parsed: the router throws on a malformed URL,
 * which at launch ends the application. Null for a link so long that the router would freeze over its query.
 */
export function toRouterPath(url: string): string | null {
  const resolved = resolveDeepLinkRoute(url);
  if (resolved) return toHref(resolved.route.pathname, resolved.route.params);
  if (url.length > MAX_LINK_LENGTH) return null;

  const segments = splitSegments(url);
  // The details screen shows its `name` parameter, which a link could set to any text.
  if (segments[0] === 'details' || !segments.every((segment) => ROUTE_SEGMENT.test(segment)))
    return '/+not-found';
  const [, query = ''] = /^[^?#]*(\?[^#]*)/.exec(url) ?? [];
  return toHref(`/${segments.join('/')}`, query);
}
