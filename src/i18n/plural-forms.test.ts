import { createInstance } from 'i18next';
import { pluralForms } from './plural-forms';

const hours = { translation: { hours_one: 'one form: {{count}}', hours_other: 'other form: {{count}}' } };

function formsIn(language: string) {
  const library = createInstance().use(pluralForms);
  void library.init({ lng: language, resources: { [language]: hours }, initAsync: false });
  return [0, 1, 2, 5, 21].map((count) => library.t('hours', { count }));
}

describe('the plural form', () => {
  const expected = ['other form: 0', 'one form: 1', 'other form: 2', 'other form: 5', 'other form: 21'];

  // By their grammar, French takes "one" for 0, Russian for 21, Czech "few" for 2, and Korean never takes "one".
  it.each(['en-US', 'fr-FR', 'ru-RU', 'cs-CZ', 'ko-KR'])('depends on the number alone in %s', (language) => {
    expect(formsIn(language)).toEqual(expected);
  });

  it('works without Intl.PluralRules', () => {
    vi.stubGlobal('Intl', { ...Intl, PluralRules: undefined });
    expect(formsIn('cs-CZ')).toEqual(expected);
    vi.unstubAllGlobals();
  });
});
