import { createInstance } from 'i18next';
import { DEFAULT_LANGUAGE } from './detection';
import type { TextKey, Translate } from './texts';

type Library = ReturnType<typeof createInstance>;

/** i18next, with `t` narrowed to the keys and placeholders of our tables. */
export type I18n = Omit<Library, 't'> & { t: Translate };

export const i18n = createInstance() as I18n;

/** For code outside components. Components use `useCurrentLanguage`, which re-renders on a change. */
export const getCurrentLanguage = (): string => i18n.language || DEFAULT_LANGUAGE;

/** Returns the unsubscribe function. i18next's own `off` would also remove the same listener of another component. */
export function onLanguageChange(listener: () => void): () => void {
  const subscription = () => listener();
  i18n.on('languageChanged', subscription);
  return () => i18n.off('languageChanged', subscription);
}

/** For keys built from a value in a response, which the tables may not know. */
export const hasText = <Key extends string>(key: Key): key is Key & TextKey => i18n.exists(key);
