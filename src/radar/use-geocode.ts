/*
 * Turns a place name into coordinates, with the lookup running in an effect and its outcome kept
 * in state. The effect asks the cache first and then the server, and reruns when the trimmed query
 * changes or the retry counter goes up. Failures come back as a status instead of a rejection, and
 * that status is what keeps the retries going.
 */
import { useEffect, useState } from 'react';
import { config } from '@/core/config';
import { logErrorKind } from '@/core/telemetry';
import { useRetries } from '@/core/use-retries';
import { withTimeLimit } from '@packages/platform/with-time-limit';

type Center = [longitude: number, latitude: number];

type Lookup = { status: 'not_found' | 'failed' } | { status: 'success'; center: Center };

type Geocode = { status: 'idle' | 'loading' } | Lookup;

type GeocodeResponse = { features?: { center?: unknown }[] | null } | null;

const REQUEST_LIMIT_MS = 30_000;

/** Successful lookups by trimmed query, for the life of the process. */
const centerCache = new Map<string, Center>();

function readCenter(body: GeocodeResponse): Center | null {
  const center = body?.features?.[0]?.center;
  // The body is unchecked JSON, so anything but a pair of numbers counts as no match: [13.4, 52.5,
  // 34] and ['13.4', '52.5'] both give null.
  if (!Array.isArray(center) || center.length !== 2) return null;
  const [longitude, latitude]: unknown[] = center;
  return typeof longitude === 'number' && typeof latitude === 'number' ? [longitude, latitude] : null;
}

async function requestCenter(query: string): Promise<Lookup> {
  const { mapboxGeocodingBaseUrl, mapboxAccessToken } = config;
  const response = await fetch(
    `${mapboxGeocodingBaseUrl}/${encodeURIComponent(query)}.json?limit=1&types=place,locality,district,region&access_token=${mapboxAccessToken}`,
  );
  // Checked before the body is read, since an error response could still carry features.
  if (!response.ok) return { status: 'failed' };
  const center = readCenter((await response.json()) as GeocodeResponse);
  return center ? { status: 'success', center } : { status: 'not_found' };
}

async function lookUp(query: string): Promise<Lookup> {
  const center = centerCache.get(query);
  if (center) return { status: 'success', center };
  try {
    // Without `await`, a rejection or a timeout would bypass the catch below.
    return await withTimeLimit('Geocoding', REQUEST_LIMIT_MS, requestCenter(query));
  } catch (error) {
    logErrorKind('Geocoding failed', error, { feature: 'geocode', query_length: String(query.length) });
    return { status: 'failed' };
  }
}

/** Geocodes a place name, and retries after a failure. Sends no request for a missing or blank name. */
export function useGeocode(name: string | null | undefined): Geocode {
  const query = name?.trim() ?? '';
  const [latest, setLatest] = useState<{ query: string; result: Lookup }>();
  // A result for another query is ignored during render, so a new name shows as loading at once.
  const result = latest?.query === query ? latest.result : undefined;
  const [retries, setRetries] = useState(0);
  // Raising the counter reruns the effect for the same query. The status stays failed until that
  // lookup succeeds or finds nothing.
  useRetries(result?.status === 'failed', () => setRetries(retries + 1));

  useEffect(() => {
    if (!query) return;
    let isCurrent = true;
    void lookUp(query).then((newResult) => {
      if (!isCurrent) return;
      // Only successes are kept, so a name without a match is requested again by the next mount.
      if (newResult.status === 'success') centerCache.set(query, newResult.center);
      setLatest({ query, result: newResult });
    });
    return () => {
      isCurrent = false;
    };
  }, [query, retries]);

  if (!query) return { status: 'idle' };
  return result ?? { status: 'loading' };
}
