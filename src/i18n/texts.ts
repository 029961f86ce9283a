import type { enUS } from './tables/en-US';

type SourceTable = typeof enUS;

type Translated<Section> = {
  readonly [Name in keyof Section]: Section[Name] extends string ? string : Translated<Section[Name]>;
};

/** The shape of every table: the keys of the English source. */
export type StringTable = Translated<SourceTable>;

/** The texts of a section and all below it, by dotted key. */
type Texts<Section, Path extends string = ''> = {
  [Name in keyof Section & string]: Section[Name] extends string
    ? { key: `${Path}${Name}`; text: Section[Name] }
    : Texts<Section[Name], `${Path}${Name}.`>;
}[keyof Section & string];

/** A plural text is looked up without its `_one` or `_other` suffix. */
type LookupKey<Key extends string> = Key extends `${infer Stem}_one`
  ? Stem
  : Key extends `${infer Stem}_other`
    ? Stem
    : Key;

type SourceTexts = { [Entry in Texts<SourceTable> as LookupKey<Entry['key']>]: Entry['text'] };

type Placeholders<Text> = Text extends `${string}{{${infer Name}}}${infer Rest}`
  ? Name | Placeholders<Rest>
  : never;

export type TextKey = keyof SourceTexts;

/** The values for the placeholders of a text. */
export type TextValues<Key extends TextKey> = {
  [Name in Placeholders<SourceTexts[Key]>]: Name extends 'count' ? number : string | number;
};

/** The keys of texts without placeholders, for tables of labels. */
export type PlainTextKey = {
  [Key in TextKey]: [Placeholders<SourceTexts[Key]>] extends [never] ? Key : never;
}[TextKey];

/** Translates a key. The type requires a value for every placeholder. */
export type Translate = <Key extends string>(
  // Not `Key extends TextKey`: for a misspelt key the compiler would only miss the values of its placeholders.
  key: Key extends TextKey ? Key : TextKey,
  ...values: Key extends TextKey
    ? [Placeholders<SourceTexts[Key]>] extends [never]
      ? []
      : [values: TextValues<Key>]
    : []
) => string;
