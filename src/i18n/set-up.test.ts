import { getCurrentLanguage, i18n, onLanguageChange } from './i18n';
import { resources } from './tables';

it('initialises synchronously, and loads only the table of the device language', async () => {
  const device = vi.spyOn(navigator, 'languages', 'get').mockReturnValue(['en-GB-u-mu-celsius', 'en-US']);
  const american = vi.spyOn(resources['en-US'], 'translation', 'get');
  await import('./set-up');
  expect(getCurrentLanguage()).toBe('en-GB');
  expect(i18n.t('forecast.retry')).toBe('Please try again');
  expect(american).not.toHaveBeenCalled();
  device.mockRestore();
});

it('finds a Russian text for every count, although the table has two plural forms only', async () => {
  await import('./set-up');
  const { searchResultsAnnouncement_one: one, searchResultsAnnouncement_other: other } =
    resources['ru-RU'].translation.places;
  const t = i18n.getFixedT('ru-RU');
  for (const count of [1, 2, 5, 21])
    expect(t('places.searchResultsAnnouncement', { count })).toBe(
      (count === 1 ? one : other).replace('{{count}}', `${count}`),
    );
});

it('refuses a fallback language without a table', async () => {
  const { fallbackChecker } = await import('./set-up');
  expect(() => fallbackChecker({ 'de-DE': {}, 'en-GB': {} }, 'en-US')).toThrow(
    'fallbackLng  "en-US", is not present in your resources, please check your config, languages available: de-DE, en-GB',
  );
});

it('keeps telling a component of language changes when another with the same listener unmounts', async () => {
  await import('./set-up');
  const listener = vi.fn();
  const unsubscribe = onLanguageChange(listener);
  onTestFinished(onLanguageChange(listener));
  unsubscribe();
  await i18n.changeLanguage('de-DE');
  expect(listener).toHaveBeenCalledOnce();
});
