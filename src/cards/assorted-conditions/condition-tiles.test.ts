import '@/i18n/set-up';
import type { AssortedConditions } from '@/graphql/documents/conditions';
import { i18n } from '@/i18n';
import { buildTileRows, describeTile } from './condition-tiles';

const nothing = { wind: null, humidity: null, dewPoint: null, uvIndex: null, visibility: null };
const build = (conditions: object) =>
  buildTileRows({ ...nothing, ...conditions } as AssortedConditions, i18n.t, 'yellow');
const readings = { displayText: '5', headlineText: 'Fine', colorToken: { alias: 'warning' } };

it('leaves out tiles and rows that have nothing to show', () => {
  const types = (conditions: object) => build(conditions).map((row) => row.map(({ type }) => type));
  expect(types({ wind: readings, humidity: { ...readings, displayText: '' } })).toEqual([['wind']]);
  expect(types({ humidity: readings, uvIndex: readings, visibility: readings })).toEqual([
    ['humidity'],
    ['uvIndex', 'visibility'],
  ]);
  expect(types({ dewPoint: { valueText: '51' } })).toEqual([]);
});

it.each([
  [
    'wind without a category or an icon',
    { wind: readings },
    { label: 'Wind', icon: 'Wind', iconVariant: 'fill', iconColor: 'warning' },
    'Wind, 5, Fine',
  ],
  [
    'humid air',
    {
      humidity: { ...readings, comfort: 'HUMID', comfortText: 'Humid' },
      dewPoint: { valueText: '64' },
    },
    { value: '5\nDew point 64°', iconVariant: 'fill' },
    'Humid, 5 Dew point 64°, Fine',
  ],
  [
    'a moderate UV index',
    { uvIndex: { ...readings, index: 'MODERATE', indexText: 'Moderate' } },
    { iconVariant: 'fill', dangerouslySetIconColor: 'yellow' },
    'Moderate, 5, Fine',
  ],
  [
    'a low UV index with an unknown colour alias',
    { uvIndex: { ...readings, index: 'LOW', colorToken: { alias: 'toString' } } },
    { iconVariant: 'outline', iconColor: 'secondary' },
    '5, Fine',
  ],
  [
    'visibility with an obstruction',
    { visibility: { ...readings, level: 'LOW', levelText: 'Poor', obstructionText: ' Snow ' } },
    { valueSuffix: 'Snow', iconVariant: 'outline' },
    'Poor, 5 Snow, Fine',
  ],
  [
    'visibility with a blank obstruction',
    { visibility: { ...readings, level: 'HIGH', levelText: 'Clear', obstructionText: ' ' } },
    { valueSuffix: '', iconVariant: 'fill' },
    'Clear, 5, Fine',
  ],
])('builds the tile and its label for %s', (_, conditions, expected, label) => {
  const tile = build(conditions)[0]![0]!;
  expect(tile).toMatchObject(expected);
  expect(describeTile(tile)).toBe(label);
});
