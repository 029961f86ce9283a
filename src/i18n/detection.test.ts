import { detectLanguageTag, parseTag } from './detection';
import { availableLanguages } from './tables';

const detect = (...tags: (string | null)[]) =>
  detectLanguageTag(
    availableLanguages,
    tags.map((languageTag) => ({ languageTag })),
  );

describe('detectLanguageTag', () => {
  it.each(availableLanguages)('is %s for a device set to it', (language) => {
    expect(detect(language)).toBe(language);
  });

  it.each([
    // The region has no table of its own: the language's default.
    ['en-AU', 'en-US'],
    ['en-IE', 'en-US'],
    ['en-IN', 'en-US'],
    ['fr-CH', 'fr-FR'],
    ['es-AR', 'es-MX'],
    ['es-419', 'es-MX'],
    ['pt-AO', 'pt-BR'],
    ['no-NO', 'nb-NO'],
    ['zh-HK', 'zh-Hans-CN'],
    ['en', 'en-US'],
    // The language has one table.
    ['de-AT', 'de-DE'],
    ['nb-SJ', 'nb-NO'],
    // Script wins over region, and region over the default.
    ['zh-Hant-HK', 'zh-Hant-TW'],
    ['zh-Hant-CN', 'zh-Hant-TW'],
    ['zh-TW', 'zh-Hant-TW'],
    ['zh-CN', 'zh-Hans-CN'],
    // Matching is case-sensitive.
    ['en-gb', 'en-US'],
    ['DE-DE', 'en-US'],
    // The language has no table.
    ['nn-NO', 'en-US'],
    ['ja-JP', 'en-US'],
  ])('%s gets %s', (tag, language) => {
    expect(detect(tag)).toBe(language);
  });

  it('is the first one of the list that has a table', () => {
    expect(detect('ja-JP', null, 'de-CH', 'en-GB')).toBe('de-DE');
    expect(detect()).toBe('en-US');
  });

  it('is always one that can be shown', () => {
    expect(detectLanguageTag(['en-GB', 'en-US'], [{ languageTag: 'de-DE' }, { languageTag: 'en-GB' }])).toBe(
      'en-GB',
    );
    expect(detectLanguageTag(['es-ES', 'en-US'], [{ languageTag: 'es-AR' }])).toBe('es-ES');
  });
});

it('parses language, script and region of a tag', () => {
  expect(parseTag('zh-Hans-CN')).toEqual({ language: 'zh', script: 'Hans', region: 'CN' });
  expect(parseTag('es-419')).toEqual({ language: 'es', region: '419' });
  expect(parseTag('en')).toEqual({ language: 'en' });
});
