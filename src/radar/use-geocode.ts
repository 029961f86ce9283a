import { useEffect, useState } from 'react';
import { config } from '@/core/config';
import type { Coordinates } from '@/core/location';
import { logHandledError } from '@/core/telemetry';

type Geocode = { status: 'idle' | 'loading' | 'not_found' } | { status: 'success'; center: Coordinates };

type Answer = { features?: { center?: unknown }[] | null } | null;

/** What was found since the application started, by the text that was looked up. */
const knownCenters = new Map<string, Coordinates>();

function readCenter(answer: Answer): Coordinates | null {
  const center = answer?.features?.[0]?.center;
  if (!Array.isArray(center) || center.length !== 2) return null;
  const [longitude, latitude]: unknown[] = center;
  return typeof longitude === 'number' && typeof latitude === 'number' ? { latitude, longitude } : null;
}

async function findCenter(query: string): Promise<Coordinates | null> {
  try {
    const { mapboxGeocodingBaseUrl, mapboxAccessToken } = config;
    const answer = await fetch(
      `${mapboxGeocodingBaseUrl}/${encodeURIComponent(query)}.json?limit=1&types=place,locality,district,region&access_token=${mapboxAccessToken}`,
    );
    return answer.ok ? readCenter((await answer.json()) as Answer) : null;
  } catch (error) {
    // The message of the failure may quote the address, and with it the map token and the user's place.
    const kind = error instanceof Error ? error.name : typeof error;
    const attributes = { feature: 'geocode', query_length: String(query.length) };
    logHandledError(new Error(`The place could not be looked up: ${kind}`), attributes);
    return null;
  }
}

/** Finds out where a place lies by its name. Without a name it asks for nothing. */
export function useGeocode(name: string | null | undefined): Geocode {
  const query = name?.trim() ?? '';
  const [answer, setAnswer] = useState<{ center: Coordinates | null }>();

  useEffect(() => {
    if (!query) return;
    let isCurrent = true;
    async function lookUp() {
      const center = knownCenters.get(query) ?? (await findCenter(query));
      if (!isCurrent) return;
      if (center) knownCenters.set(query, center);
      setAnswer({ center });
    }
    void lookUp();
    return () => {
      isCurrent = false;
      setAnswer(undefined);
    };
  }, [query]);

  if (!query) return { status: 'idle' };
  if (!answer) return { status: 'loading' };
  return answer.center ? { status: 'success', center: answer.center } : { status: 'not_found' };
}
