import {
  type Cache,
  type DocumentNode,
  DocumentTransform,
  InMemoryCache,
  type OperationVariables,
} from '@apollo/client';
import { cacheSizes, canonicalStringify } from '@apollo/client/utilities';
import { visit } from 'graphql';
import { cacheTypePolicies } from './cache-policies';
import { HAS_ERRORS_EXTENSION } from './link-chain/normalize-response';
import { getOperationName } from './operation-name';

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

export type CachedQuery = { query: DocumentNode; variables?: OperationVariables };

const keyOf = ({ query, variables }: CachedQuery) =>
  canonicalStringify([getOperationName(query), variables ?? {}]);

/** A part that failed is null beside errors, and the cache then keeps the stored one. */
function hasBroughtWeather({ result, extensions }: Cache.WriteOptions<any, any>): boolean {
  const place: object | null | undefined = result?.zarvoWeatherData;
  if (!place) return false;
  return (
    !extensions?.[HAS_ERRORS_EXTENSION] ||
    Object.entries(place).some(([field, part]) => field !== '__typename' && part !== null)
  );
}

/** Applies the transform to the cache alone. As the client's `documentTransform` it would change the requests too. */
export class WeatherCache extends InMemoryCache {
  /** In epoch milliseconds. The responses themselves carry no time. */
  private readonly responseTimes = new Map<string, number>();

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
    if (hasBroughtWeather(options)) this.responseTimes.set(keyOf(options), Date.now());
    return super.write(withOpaqueLists(options));
  }

  override read<Data>(options: Cache.ReadOptions<Data, OperationVariables>) {
    return super.read<Data>(withOpaqueLists(options));
  }

  // One of its overloads takes an option that Apollo does not export, so the type is borrowed.
  override diff = ((options: Cache.DiffOptions) =>
    super.diff(withOpaqueLists(options))) as InMemoryCache['diff'];

  /**
   * The milliseconds since the latest response to a query. Infinite without one, and when the clock has been set back
   * since.
   */
  getResponseAge(query: CachedQuery): number {
    const age = Date.now() - (this.responseTimes.get(keyOf(query)) ?? -Infinity);
    return age < 0 ? Infinity : age;
  }
}
