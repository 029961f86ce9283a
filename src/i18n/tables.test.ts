import { availableLanguages, resources } from './tables';

type Section = { readonly [name: string]: string | Section };

const textsOf = (section: Section, path = ''): [key: string, text: string][] =>
  Object.entries(section).flatMap(([name, value]) =>
    typeof value === 'string' ? [[path + name, value]] : textsOf(value, `${path}${name}.`),
  );

/** Placeholders and numbered tags, in any order. */
const slotsOf = (text: string) => (text.match(/\{\{.*?\}\}|<\/?\d+>/g) ?? []).toSorted();

const source = textsOf(resources['en-US'].translation);

it.each(availableLanguages)(
  '%s has all keys in the order of the source, and their placeholders',
  (language) => {
    const texts = textsOf(resources[language].translation);
    expect(texts.map(([key]) => key)).toEqual(source.map(([key]) => key));
    expect(texts.filter(([, text]) => text.trim() === '')).toEqual([]);
    expect(texts.map(([key, text]) => [key, slotsOf(text)])).toEqual(
      source.map(([key, text]) => [key, slotsOf(text)]),
    );
  },
);
