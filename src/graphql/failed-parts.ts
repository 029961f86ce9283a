import { type Day, fillDays, getDayKey } from './day-lists';

/** Where in a response an error occurred. Empty when the service does not say. */
export type ErrorPath = readonly (string | number)[];

type Entry = (Day & { id?: string | null; kind?: string | null }) | null;

/** Several documents fill these, so a null in one response does not mean that the place has none. */
const SHARED = ['zarvoWeatherData', 'location', 'conditions', 'forecasts', 'pollen', 'daily', 'hourly'];

const keyOf = (entry: Entry) => getDayKey(entry) ?? entry?.id ?? entry?.kind;

const listOf = (stored: unknown): Entry[] => (Array.isArray(stored) ? stored : []);

/** After midnight, or when an alert has ended, the same position means another entry. */
const findEntry = (stored: unknown, entry: Entry) =>
  entry && listOf(stored).find((other) => keyOf(entry) != null && keyOf(other) === keyOf(entry));

type Outcome<Response> = {
  result: Response;
  /** Whether any part has failed, and whether the result holds stored values for it. */
  hasFailed: boolean;
  hasStored: boolean;
};

/**
 * Replaces each null that stands for a failure with the stored value: one that an error explains, at its path, above or
 * below, and one in a shared part.
 */
export function keepFailedParts<Response>(
  response: Response,
  readStored: () => unknown,
  errorPaths: readonly ErrorPath[],
): Outcome<Response> {
  let hasFailed = false;
  let hasStored = false;

  /** Days are known by the dates around them. Which alert has failed is unknown, so each that the response lacks stays. */
  function keepEntries(listName: string, received: Entry[], stored: Entry[]): Entry[] {
    hasStored ||= stored.length > 0;
    if (listName === 'days') return fillDays(received, stored);
    const keys = received.map(keyOf);
    const lacking = stored.filter((entry) => entry?.id != null && !keys.includes(entry.id));
    return received.flatMap((entry) => entry ?? (lacking.length > 0 ? lacking.splice(0) : [null]));
  }

  function keep(ownName: string, received: any, readOwn: () => any, paths: readonly ErrorPath[]): unknown {
    if (received === null) {
      const stored = readOwn() ?? null;
      hasFailed = true;
      hasStored ||= stored !== null;
      return stored;
    }
    if (typeof received !== 'object') return received;
    const isList = Array.isArray(received);
    const kept = isList ? [...received] : { ...received };
    let hasFailedEntry = false;
    for (const [name, part] of Object.entries<any>(received)) {
      const below = paths.filter(([first = name]) => String(first) === name).map((path) => path.slice(1));
      // Most responses have no errors, and their long lists need no look.
      if (below.length === 0 && !SHARED.includes(name)) continue;
      const readPart = () => (isList ? findEntry(readOwn(), part) : readOwn()?.[name]);
      kept[name] = keep(name, part, readPart, below);
      hasFailedEntry ||= isList && part === null;
    }
    return hasFailedEntry ? keepEntries(ownName, kept, listOf(readOwn())) : kept;
  }

  const result = keep('', response, readStored, errorPaths) as Response;
  return { result: hasFailed ? result : response, hasFailed, hasStored };
}
