/**
 * Count 1 takes `_one` and every other count `_other`, in all languages: no table has further forms. i18next's own
 * rules would take `_one` for 21 in Russian, and they need `Intl.PluralRules`, which Hermes lacks.
 */
export const pluralForms = {
  type: 'i18nFormat' as const,
  handleAsObject: true,
  /** i18next tries the last key first. */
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
