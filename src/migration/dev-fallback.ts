import { isRecord } from '@packages/platform/is-record';
import { LEGACY_SUITE, type LegacyIosDictionary, normalizeLegacyIosPlist } from './legacy-ios';
import type { LegacySnapshot } from './legacy-snapshot';

type DevFallbackEnvironment = {
  /** An iOS settings dictionary, as JSON. */
  dictionaryJson?: string;
  /** "1" selects the built-in sample where no dictionary is given. */
  trial?: string;
  legacyAppVersion?: string;
};

/** New York, London and Tokyo, as the local gateway knows them. */
const trialDictionary: LegacyIosDictionary = {
  'weather-followed-locations': [1006, 1019, 1001],
  'weather-prefers-celsius-key': true,
  'weather-speed-preference': 0,
  'weather-allows-location-sharing': true,
  'weather-local-location-id': -1,
};

function parseDictionary(json = ''): LegacyIosDictionary | undefined {
  try {
    const value: unknown = JSON.parse(json);
    return isRecord(value) ? (value as LegacyIosDictionary) : undefined;
  } catch {
    return undefined;
  }
}

/** Lets a developer try the migration on a device that never had the previous application. */
export function buildDevFallbackSnapshot({
  dictionaryJson,
  trial,
  legacyAppVersion,
}: DevFallbackEnvironment): LegacySnapshot | null {
  const dictionary = parseDictionary(dictionaryJson) ?? (trial === '1' ? trialDictionary : null);
  return dictionary && normalizeLegacyIosPlist(dictionary, { source: LEGACY_SUITE, legacyAppVersion });
}
