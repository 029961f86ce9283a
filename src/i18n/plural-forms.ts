/**
 * One thing takes `_one`, any other number `_other`, in every language: no table has further forms. The library's
 * own choice follows the grammar of each language and would, for instance, take `_one` for 21 in Russian. It also
 * builds on `Intl.PluralRules`, which the phone's script engine lacks.
 */
export const pluralForms = {
  type: 'i18nFormat' as const,
  handleAsObject: true,
  /** The library looks up the last key first. */
  addLookupKeys(
    keys: string[],
    key: string,
    _language: string,
    _namespace: string,
    values: { count?: unknown },
  ) {
    if (values.count !== undefined) keys.push(`${key}${values.count === 1 ? '_one' : '_other'}`);
  },
};
