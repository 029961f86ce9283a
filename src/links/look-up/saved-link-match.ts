import { readPersistedSavedLocations } from '@/core/places/saved-locations-record';
import { UNIT_SYSTEMS } from '@/core/units/unit-system';
import { contentGatewayClient } from '@/graphql/client';
import { GetLocationConditionDocument } from '@/graphql/documents/location';
import { getCurrentLanguage } from '@/i18n/i18n';

/** A web link reduced to what identifies its page: no locale, letter case, query or fragment. */
type LinkKey = string;

const HOST_AND_PATH = /^https?:\/\/([^/?#]*)([^?#]*)/i;
const LOCALE = /^[a-z]{2,3}(?:-[a-z\d]{2,8})+$/;

function decodeSegment(segment: string): string {
  try {
    return decodeURIComponent(segment);
  } catch {
    return segment;
  }
}

export function toLinkKey(url: string): LinkKey | null {
  const [, host = '', path = ''] = HOST_AND_PATH.exec(url) ?? [];
  const segments = path
    .split('/')
    .filter(Boolean)
    .map((segment) => decodeSegment(segment).toLowerCase());
  if (LOCALE.test(segments[0] ?? '')) segments.shift();
  return segments.length > 0 ? [host.toLowerCase(), ...segments].join('/') : null;
}

/** Intake does not know the user's unit system, which is part of the cache key, so it tries each. */
function readCachedLink(woeid: number, lang: string): string | null {
  for (const unit of UNIT_SYSTEMS) {
    try {
      const data = contentGatewayClient.readQuery({
        query: GetLocationConditionDocument,
        variables: { woeid, lang, unit },
      });
      const url = data?.zarvoWeatherData?.location?.links?.zarvo?.url;
      if (url) return url;
    } catch {
      // Treated as a cache miss.
    }
  }
  return null;
}

/** The first of these places whose cached web link is the same page. Sends no request. */
export function findSavedLocationForLink(url: string, woeids: readonly number[]): number | null {
  const key = toLinkKey(url);
  if (!key) return null;
  const language = getCurrentLanguage();
  return woeids.find((woeid) => toLinkKey(readCachedLink(woeid, language) ?? '') === key) ?? null;
}

export async function findSavedUniversalLinkWoeid(url: string): Promise<number | null> {
  try {
    const saved = await readPersistedSavedLocations();
    return findSavedLocationForLink(
      url,
      saved.map(({ woeid }) => woeid),
    );
  } catch {
    return null;
  }
}
