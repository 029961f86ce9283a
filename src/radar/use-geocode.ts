import { useEffect, useState } from 'react';
import { config } from '@/core/config';
import { logErrorKind } from '@/core/telemetry';

type Center = [longitude: number, latitude: number];

type Geocode = { status: 'idle' | 'loading' | 'not_found' } | { status: 'success'; center: Center };

type GeocodeResponse = { features?: { center?: unknown }[] | null } | null;

/** Successful lookups by trimmed query, for the life of the process. */
const centerCache = new Map<string, Center>();

function readCenter(body: GeocodeResponse): Center | null {
  const center = body?.features?.[0]?.center;
  if (!Array.isArray(center) || center.length !== 2) return null;
  const [longitude, latitude]: unknown[] = center;
  return typeof longitude === 'number' && typeof latitude === 'number' ? [longitude, latitude] : null;
}

async function fetchCenter(query: string): Promise<Center | null> {
  try {
    const { mapboxGeocodingBaseUrl, mapboxAccessToken } = config;
    const response = await fetch(
      `${mapboxGeocodingBaseUrl}/${encodeURIComponent(query)}.json?limit=1&types=place,locality,district,region&access_token=${mapboxAccessToken}`,
    );
    return response.ok ? readCenter((await response.json()) as GeocodeResponse) : null;
  } catch (error) {
    logErrorKind('Geocoding failed', error, { feature: 'geocode', query_length: String(query.length) });
    return null;
  }
}

/** Geocodes a place name. Sends no request for a missing or blank one. */
export function useGeocode(name: string | null | undefined): Geocode {
  const query = name?.trim() ?? '';
  const [result, setResult] = useState<{ center: Center | null }>();

  useEffect(() => {
    if (!query) return;
    let isCurrent = true;
    async function lookUp() {
      const center = centerCache.get(query) ?? (await fetchCenter(query));
      if (!isCurrent) return;
      if (center) centerCache.set(query, center);
      setResult({ center });
    }
    void lookUp();
    return () => {
      isCurrent = false;
      setResult(undefined);
    };
  }, [query]);

  if (!query) return { status: 'idle' };
  if (!result) return { status: 'loading' };
  return result.center ? { status: 'success', center: result.center } : { status: 'not_found' };
}
