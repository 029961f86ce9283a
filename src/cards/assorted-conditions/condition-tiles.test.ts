import '@/i18n/set-up';
import type { AssortedConditions } from '@/graphql/documents/conditions';
import { i18n } from '@/i18n';
import { buildTileRows, describeTile } from './condition-tiles';

const nothing = { wind: null, humidity: null, dewPoint: null, uvIndex: null, visibility: null };
const build = (conditions: object) =>
  buildTileRows({ ...nothing, ...conditions } as AssortedConditions, i18n.t);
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
    'wind without a name or an arrow',
    { wind: readings },
    { label: 'Wind', icon: 'Wind', isIconFilled: true, iconColor: 'warning' },
    'Wind, 5, Fine',
  ],
  [
    'humid air',
    {
      humidity: { ...readings, comfort: 'HUMID', comfortText: 'Humid' },
      dewPoint: { valueText: '64' },
    },
    { value: '5\nDew point 64°', isIconFilled: true },
    'Humid, 5 Dew point 64°, Fine',
  ],
  [
    'moderate sun',
    { uvIndex: { ...readings, index: 'MODERATE', indexText: 'Moderate' } },
    { isIconFilled: true, iconColor: 'sun' },
    'Moderate, 5, Fine',
  ],
  [
    'weak sun in an unheard-of colour',
    { uvIndex: { ...readings, index: 'LOW', colorToken: { alias: 'toString' } } },
    { isIconFilled: false, iconColor: 'secondary' },
    '5, Fine',
  ],
  [
    'snow before the eyes',
    { visibility: { ...readings, level: 'LOW', levelText: 'Poor', obstructionText: ' Snow ' } },
    { valueSuffix: 'Snow', isIconFilled: false },
    'Poor, 5 Snow, Fine',
  ],
  [
    'a free view',
    { visibility: { ...readings, level: 'HIGH', levelText: 'Clear', obstructionText: ' ' } },
    { valueSuffix: '', isIconFilled: true },
    'Clear, 5, Fine',
  ],
])('shows and says %s', (_, conditions, expected, sentence) => {
  const tile = build(conditions)[0]![0]!;
  expect(tile).toMatchObject(expected);
  expect(describeTile(tile)).toBe(sentence);
});
