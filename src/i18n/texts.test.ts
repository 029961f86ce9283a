import { hasText, i18n } from './i18n';
import './set-up';
import type { PlainTextKey } from './texts';

beforeAll(async () => {
  await i18n.changeLanguage('en-US');
});

it('rejects wrong keys and missing values at compile time', () => {
  const { t } = i18n;
  expect(t('pager.dotLabel', { index: 2, total: 5 })).toBe('Page 2 of 5');
  // @ts-expect-error a misspelt key
  t('forecast.retri');
  // @ts-expect-error a section is not a text
  t('forecast.airQuality');
  // @ts-expect-error no values
  t('pager.dotLabel');
  // @ts-expect-error one value forgotten
  t('pager.dotLabel', { index: 2 });
  // @ts-expect-error a value that may be missing
  t('common.temperatureValue', { value: undefined });
  // @ts-expect-error a value without a placeholder
  t('common.temperatureValue', { value: 3, unit: 'C' });
  // @ts-expect-error a plural text needs its count
  t('places.searchResultsAnnouncement');
  // @ts-expect-error a plural key with its suffix
  t('places.searchResultsAnnouncement_one', { count: 1 });
  // @ts-expect-error a text with placeholders is no plain label
  expect('pager.dotLabel' satisfies PlainTextKey).toBeDefined();
});

it('looks up keys built from response values, and never shows a raw key', () => {
  const titleOf = (level: string) => {
    const key = `forecast.airQuality.level.${level}` as const;
    return i18n.t(hasText(key) ? key : 'forecast.airQuality.defaultTitle');
  };
  expect(['POOR', 'FOUL', 'constructor'].map(titleOf)).toEqual([
    'Poor air quality',
    'Air quality',
    'Air quality',
  ]);
  expect(i18n.t(`pollen.kind.${'FERN' as 'TREE'}`)).toBe('');
});

it('interpolates values verbatim', () => {
  const name = `Q & A <b>"$&"</b> {{name}} $t(forecast.retry) 100%`;
  expect(i18n.t('places.manageLocationPickCanceledAnnouncement', { name })).toBe(
    `${name} stays where it was.`,
  );
  expect(i18n.t('places.manageLocationPickedUpAnnouncement', { name: 'Oslo' })).toBe(
    'Oslo picked up. Choose another place to move it there, or choose Oslo to keep it where it is.',
  );
});
