import {
  type Cache,
  type DocumentNode,
  DocumentTransform,
  InMemoryCache,
  type OperationVariables,
} from '@apollo/client';
import type { MissingTree } from '@apollo/client/cache';
import { cacheSizes, canonicalStringify, getMainDefinition } from '@apollo/client/utilities';
import { type FieldNode, visit } from 'graphql';
import { onAppStateChange } from '@packages/platform/app-state';
import { createListeners } from '@packages/platform/listeners';
import { cacheTypePolicies } from './cache-policies';
import { getDayKey } from './day-lists';
import { dropEnded, findDayStarts, type Period } from './ended-parts';
import { keepFailedParts } from './failed-parts';
import { readResponseInfo } from './link-chain/normalize-response';
import { getOperationName } from './operation-name';
import { type CachedQuery, getRequestKey } from './request-key';

/**
 * Long lists that the cache stores as one value, by operation. Field by field, the hours are most of the cost of a
 * forecast. Only for a list that no other document selects and that has no variables below it: the cache can neither
 * merge it nor notice a missing field.
 */
const opaqueLists: Record<string, string | undefined> = {
  GetDailyForecast: 'hours',
  GetMinuteForecast: 'intervals',
};

/** Apollo treats a field without a selection set as a scalar. */
const dropListSelections = new DocumentTransform((document) => {
  const list = opaqueLists[getOperationName(document)];
  if (!list) return document;
  return visit(document, {
    Field: (field) => (field.name.value === list ? { ...field, selectionSet: undefined } : undefined),
  });
});

const withOpaqueLists = <Options extends { query: DocumentNode }>(options: Options): Options => ({
  ...options,
  query: dropListSelections.transformDocument(options.query),
});

const placeOf = ({ variables }: CachedQuery) =>
  canonicalStringify([variables?.woeid, variables?.latitude, variables?.longitude]);

const MINUTE_MS = 60_000;

/** The latest response to a query. */
type ResponseRecord = {
  /** When its oldest part was requested, in epoch milliseconds. */
  requestedAt: number;
  /** Whether some of its parts have failed. */
  isPartial: boolean;
  /** Whether it has replaced all that was stored for the query. */
  isNew: boolean;
};

/** Every place has these parts, so a response that lacks one does not count as new. */
function lacksPart(response: any): boolean {
  const place = response && response.zarvoWeatherData;
  return place === null || ['location', 'conditions', 'forecasts'].some((name) => place?.[name] === null);
}

/** Null for what has failed in a query and was written in part by another: a whole day, or else the missing field. */
function fillMissing(data: any, missing: MissingTree): any {
  if (typeof missing === 'string' || getDayKey(data) !== undefined) return null;
  const filled = Array.isArray(data) ? [...data] : { ...data };
  for (const [name, tree] of Object.entries(missing)) filled[name] = fillMissing(filled[name], tree);
  return filled;
}

/**
 * What fails keeps its last value, and what has ended is left out, for every reader alike.
 *
 * The transform applies to the cache alone. As the client's `documentTransform` it would change the requests too.
 */
export class WeatherCache extends InMemoryCache {
  private readonly records = new Map<string, ResponseRecord>();
  /** By place, in epoch seconds. A response about today does not say when that ends. */
  private readonly dayStarts = new Map<string, readonly number[]>();
  private readonly watched = new Set<CachedQuery>();
  /** The queries that have been read without what had ended. */
  private readonly shortened = new Set<string>();
  private readonly ticks = createListeners();
  /**
   * In epoch seconds. While there are watches it moves once a minute, so that what has ended disappears everywhere at
   * the moment when it is requested again.
   */
  private now: number | null = null;
  private readonly responses = createListeners();
  readonly onResponse = this.responses.subscribe;

  constructor() {
    // Read by the constructor. Every refresh leaves results of the previous weather behind, and with Apollo's limits
    // (50,000 and 10,000) they take more than 70 MB.
    cacheSizes['inMemoryCache.executeSelectionSet'] = 5000;
    cacheSizes['inMemoryCache.executeSubSelectedArray'] = 1000;
    super({
      typePolicies: cacheTypePolicies,
      // Alerts and photos have an `id`. Normalised by it, the texts of one language would overwrite another's.
      dataIdFromObject: () => undefined,
    });
  }

  override write<Data, Variables extends OperationVariables>(options: Cache.WriteOptions<Data, Variables>) {
    const { query, variables } = options;
    const { requestedAt, errorPaths } = readResponseInfo(options.extensions);
    const readStored = () => {
      const { result } = this.diffFilled({ query, variables, optimistic: false });
      return result && dropEnded(result, this.periodSince(options));
    };
    const { result, hasFailed, hasStored } = keepFailedParts(options.result, readStored, errorPaths);
    const key = getRequestKey(options);
    const isNew = !hasStored && !lacksPart(result);
    this.records.set(key, {
      requestedAt: isNew ? requestedAt : (this.records.get(key)?.requestedAt ?? -Infinity),
      isPartial: hasFailed,
      isNew,
    });
    const dayStarts = findDayStarts(result);
    if (dayStarts.length > 0) this.dayStarts.set(placeOf(options), dayStarts);
    if (this.shortened.delete(key)) this.invalidatePlace(options);
    const written = super.write(withOpaqueLists({ ...options, result }));
    this.responses.emit();
    return written;
  }

  override read<Data>(options: Cache.ReadOptions<Data, OperationVariables>) {
    return this.diff<Data>({ returnPartialData: false, ...options }).result as Data | null;
  }

  // One of its overloads takes an option that Apollo does not export, so the type is borrowed.
  override diff = ((options: Cache.DiffOptions) => {
    const stored = this.diffStored(options);
    const result = stored.result && dropEnded(stored.result, this.periodSince(options));
    if (result === stored.result) return stored;
    this.shortened.add(getRequestKey(options));
    return { result, complete: stored.complete };
  }) as InMemoryCache['diff'];

  /**
   * Makes the next broadcast read a place again. Apollo broadcasts no response that equals the stored one, but with a
   * clock that was ahead, readers have seen less than that.
   */
  private invalidatePlace({ query, variables }: CachedQuery) {
    const field = getMainDefinition(query).selectionSet.selections[0] as FieldNode;
    const name = this.policies.getStoreFieldName({
      typename: 'Query',
      fieldName: field.name.value,
      field,
      variables,
    });
    this.modify({ fields: { [name]: (_: unknown, { INVALIDATE }) => INVALIDATE }, broadcast: false });
  }

  private diffStored(options: Cache.DiffOptions): Cache.DiffResult<object> {
    const diff = super.diff<object>(withOpaqueLists(options));
    return diff.complete || !this.records.get(getRequestKey(options))?.isPartial
      ? diff
      : this.diffFilled(options);
  }

  private diffFilled(options: Cache.DiffOptions): Cache.DiffResult<object> {
    const { result, missing } = super.diff<object>(withOpaqueLists({ ...options, returnPartialData: true }));
    return { result: missing ? fillMissing(result, missing.missing) : result, complete: true };
  }

  /** From the response to a query until now. */
  private periodSince(query: CachedQuery): Period {
    const time = Date.now() / 1000;
    return {
      since: time - this.ageOf(query) / 1000,
      // The clock may have been set back.
      now: Math.min(this.now ?? time, time),
      getDayStarts: () => this.dayStarts.get(placeOf(query)) ?? [],
    };
  }

  /** A clock set back by less than a minute has been corrected, which ages nothing. */
  private ageOf(query: CachedQuery): number {
    const age = Date.now() - (this.records.get(getRequestKey(query))?.requestedAt ?? -Infinity);
    return age < -MINUTE_MS ? Infinity : Math.max(0, age);
  }

  /** Whether something has ended since the response to a query. */
  hasEnded(query: CachedQuery): boolean {
    const { result } = this.diffStored({ ...query, optimistic: false });
    return result !== null && dropEnded(result, this.periodSince(query)) !== result;
  }

  /**
   * The milliseconds since the latest response to a query was requested. Infinite without one, when the clock has been
   * set back since, and when something in the response has ended.
   */
  getResponseAge(query: CachedQuery): number {
    return this.hasEnded(query) ? Infinity : this.ageOf(query);
  }

  isResponseNew(query: CachedQuery): boolean {
    return this.records.get(getRequestKey(query))?.isNew ?? false;
  }

  override reset(options?: Cache.ResetOptions) {
    this.records.clear();
    this.shortened.clear();
    return super.reset(options);
  }

  override watch<Data, Variables extends OperationVariables>(watch: Cache.WatchOptions<Data, Variables>) {
    this.startClock();
    const stopWatching = super.watch(watch);
    this.watched.add(watch);
    return () => {
      this.watched.delete(watch);
      stopWatching();
    };
  }

  /** Calls the listener once a minute, when what has ended has disappeared. */
  onTick(listener: () => void): () => void {
    this.startClock();
    return this.ticks.subscribe(listener);
  }

  private startClock() {
    if (this.now !== null) return;
    this.now = Date.now() / 1000;
    // Not `onClockTick`, which also calls the listeners on a return to the foreground: the prefetch refreshes then anyway.
    setInterval(() => {
      this.leaveOutEnded();
      this.ticks.emit();
    }, MINUTE_MS);
    // Android pauses timers in the background.
    onAppStateChange(() => this.leaveOutEnded());
  }

  private leaveOutEnded() {
    this.now = Date.now() / 1000;
    // Reading everything again would take a phone a tenth of a second.
    const hasAnyEnded = [...this.watched].some((query) => this.hasEnded(query));
    if (hasAnyEnded) this.modify({ fields: (_, { INVALIDATE }) => INVALIDATE });
  }
}
