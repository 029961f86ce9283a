import {
  type Cache,
  type DocumentNode,
  DocumentTransform,
  InMemoryCache,
  type OperationVariables,
} from '@apollo/client';
import { visit } from 'graphql';
import { cacheTypePolicies } from './cache-policies';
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

/** Applies the transform to the cache alone. As the client's `documentTransform` it would change the requests too. */
export class WeatherCache extends InMemoryCache {
  constructor() {
    super({
      typePolicies: cacheTypePolicies,
      // Alerts and photos have an `id`. Normalised by it, the texts of one language would overwrite another's.
      dataIdFromObject: () => undefined,
    });
  }

  override write<Data, Variables extends OperationVariables>(options: Cache.WriteOptions<Data, Variables>) {
    return super.write(withOpaqueLists(options));
  }

  override read<Data>(options: Cache.ReadOptions<Data, OperationVariables>) {
    return super.read<Data>(withOpaqueLists(options));
  }

  // One of its overloads takes an option that Apollo does not export, so the type is borrowed.
  override diff = ((options: Cache.DiffOptions) =>
    super.diff(withOpaqueLists(options))) as InMemoryCache['diff'];
}
