import { isUniversalLinksFeatureEnabled } from '@/core/features/universal-links-mirror';
import { MIGRATION_FLAG_KEY } from '@/core/migration';
import { readPersistedSavedLocations } from '@/core/places/saved-locations-record';
import { getItem } from '@packages/platform/key-value-store';
import { parseDeepLinkUrl, toPlaceDeepLink } from '../parse/deep-link';
import { isUniversalLink } from '../parse/web-link';
import { resolveDeepLinkSelection } from '../selection';
import {
  resolveUniversalLink,
  resolveUniversalLinkResolution,
  type UniversalLinkResolution,
} from './link-lookup';
import { findSavedUniversalLinkWoeid } from './saved-link-match';

export type UniversalLinkTarget =
  | { kind: 'app-route'; route: string }
  | ({ kind: 'location' } & UniversalLinkResolution);

/** The route for a web page that has a screen of its own, or null. */
function findAppRoute(url: string): string | null {
  try {
    return /^\/manage-places\/?$/i.test(new URL(url).pathname) ? '/places?mode=manage' : null;
  } catch {
    return null;
  }
}

/** Not before the migration has run: until then the stored places may still be missing. */
async function canResolveUniversalLinks(): Promise<boolean> {
  return (await isUniversalLinksFeatureEnabled()) && (await getItem(MIGRATION_FLAG_KEY)) !== null;
}

async function isPersistedUniversalLinkSaved(deepLink: string): Promise<boolean> {
  const saved = await readPersistedSavedLocations();
  const link = { intent: parseDeepLinkUrl(deepLink), attribution: { source: 'universal-link' } } as const;
  return resolveDeepLinkSelection(link, saved).kind === 'saved';
}

/** Where a link of the web site leads in the application. Null when it belongs in a browser. */
export async function resolveUniversalLinkTarget(
  url: string,
  { withAlerts = false }: { withAlerts?: boolean } = {},
): Promise<UniversalLinkTarget | null> {
  if (!isUniversalLink(url)) return null;
  const route = findAppRoute(url);
  const [isEnabled, savedWoeid] = await Promise.all([
    canResolveUniversalLinks(),
    route ? null : findSavedUniversalLinkWoeid(url),
  ]);
  if (!isEnabled) return null;
  if (route) return { kind: 'app-route', route };
  if (savedWoeid !== null) return { kind: 'location', deepLink: toPlaceDeepLink(savedWoeid) };

  const resolution = await resolveUniversalLinkResolution(url, { withAlerts });
  if (!resolution) return null;
  const canBeShown =
    resolution.location !== undefined || (await isPersistedUniversalLinkSaved(resolution.deepLink));
  return canBeShown ? { kind: 'location', ...resolution } : null;
}

/** For notifications that carry a web link: the deep link of its place, only if that place is saved. */
export async function resolveUniversalLinkToSavedLocation(url: string): Promise<string | null> {
  if (!(await canResolveUniversalLinks())) return null;
  const deepLink = await resolveUniversalLink(url);
  return deepLink && (await isPersistedUniversalLinkSaved(deepLink)) ? deepLink : null;
}
