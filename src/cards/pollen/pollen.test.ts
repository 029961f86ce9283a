import '@/i18n/set-up';
import type { PollenTypeForecast } from '@/graphql/documents/pollen';
import { i18n } from '@/i18n';
import { describePlants, kindTexts, listedPlants, typeOfKind } from '@/weather/pollen-kinds';
import { arcLength } from './ring';

const type = (kind: string, names: string[] = []) =>
  ({
    kind,
    plants: [null, ...names.map((kindText) => ({ kindText, levelText: 'Low' }))],
  }) as PollenTypeForecast;

it('lists and labels the first five plants of a kind', () => {
  const plants = listedPlants(type('TREE', ['Birch', 'Alder', 'Hazel', 'Oak', 'Elm', 'Ash', 'Fir']));
  expect(plants).toHaveLength(5);
  expect(describePlants(plants.slice(3), i18n.t)).toBe('Pollen, Oak, Low, Elm, Low');
  expect(describePlants(listedPlants(undefined), i18n.t)).toBe('Pollen, No pollen detected');
});

it('falls back to translated texts for a kind that the response lacks', () => {
  expect(kindTexts('GRASS', typeOfKind([type('TREE')], 'GRASS'), i18n.t)).toEqual({
    kind: 'Grass',
    level: 'Out of season',
  });
});

it.each([
  [0, 3.24],
  [2.5, 122.15],
  [5, 244.29],
  [7, 244.29],
])('gives index %d an arc of %d points', (index, length) => {
  expect(arcLength(index)).toBeCloseTo(length, 2);
});
