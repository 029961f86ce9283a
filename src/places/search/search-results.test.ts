import { CombinedGraphQLErrors } from '@apollo/client/errors';
import type { Translate } from '@/i18n';
import { classifySearchError, mapResults } from './search-results';

const t = ((_key: string, { value }: { value: string }) => `${value}°`) as Translate;
const find = (...places: unknown[]) => mapResults({ zarvoWeatherSearchLocations: places } as never, t);

it('takes over what the service tells of a place, without the spaces around it', () => {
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

it('leaves out what cannot be shown or saved, and keeps the rest in its order', () => {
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

const refusal = (violations: unknown) => ({ extensions: { classification: 'ValidationError', violations } });

it.each([
  ['invalid-query', 'the text', refusal([null, { propertyPath: ['input', 'query'] }])],
  ['other', 'another part of the question', refusal([{ propertyPath: ['input', 'unit'] }])],
  ['other', 'a path that is no list', refusal([{ propertyPath: 'query' }])],
  ['other', 'nothing in particular', refusal(undefined)],
  ['other', 'nothing at all', {}],
])('tells "%s" when the service refuses %s', (kind, _, error) => {
  const errors = [{ message: 'Something else' }, { message: 'No', ...error }];
  expect(classifySearchError(new CombinedGraphQLErrors({ errors } as never))).toBe(kind);
});
