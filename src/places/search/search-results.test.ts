import { CombinedGraphQLErrors } from '@apollo/client/errors';
import type { Translate } from '@/i18n';
import { classifySearchError, mapResults } from './search-results';

const t = ((_key: string, { value }: { value: string }) => `${value}°`) as Translate;
const find = (...places: unknown[]) => mapResults({ zarvoWeatherSearchLocations: places } as never, t);

it('maps the fields of a place and trims its texts', () => {
  const place = { woeid: 7, name: ' Rom ', displayName: '  ', latitude: 41.9, longitude: 12.5 };
  const conditions = { temperature: { valueText: '72' }, conditionIconName: 'Sun' };
  expect(find({ ...place, contextLabel: ' Italy ', conditions })).toEqual([
    {
      woeid: 7,
      name: 'Rom',
      contextLabel: 'Italy',
      centroidLatitude: 41.9,
      centroidLongitude: 12.5,
      conditions: { temperatureText: '72°', conditionIconName: 'Sun' },
    },
  ]);
  const [bare] = find({ ...place, conditions: { ...conditions, temperature: null } });
  expect(bare).toMatchObject({ contextLabel: '', conditions: { conditionIconName: 'Sun' } });
  expect(bare?.conditions?.temperatureText).toBeUndefined();
});

it('skips entries without a name or a WOEID, and keeps the order of the rest', () => {
  const places = [
    { woeid: 9, name: 'Nice' },
    null,
    { woeid: 2, name: ' ' },
    { name: 'Nowhere' },
    { woeid: 1 },
  ];
  expect(find(...places, { woeid: 3, name: 'Bath' }).map(({ woeid }) => woeid)).toEqual([9, 3]);
  expect(mapResults(undefined, t)).toEqual([]);
});

const validationError = (violations: unknown) => ({
  extensions: { classification: 'ValidationError', violations },
});

it.each([
  ['invalid-query', 'the query field', validationError([null, { propertyPath: ['input', 'query'] }])],
  ['other', 'another input field', validationError([{ propertyPath: ['input', 'unit'] }])],
  ['other', 'a path that is not a list', validationError([{ propertyPath: 'query' }])],
  ['other', 'no violations', validationError(undefined)],
  ['other', 'no extensions', {}],
])('returns "%s" for a GraphQL error with %s', (kind, _, error) => {
  const errors = [{ message: 'Something else' }, { message: 'No', ...error }];
  expect(classifySearchError(new CombinedGraphQLErrors({ errors } as never))).toBe(kind);
});
