import { createInstance } from 'i18next';
import { DEFAULT_LANGUAGE } from './detection';
import type { TextKey, Translate } from './texts';

type Library = ReturnType<typeof createInstance>;

/** The translation library, with its translate function narrowed to the keys and placeholders of our tables. */
export type I18n = Omit<Library, 't'> & { t: Translate };

export const i18n = createInstance() as I18n;

/** For code outside components. Inside one, `useCurrentLanguage` follows a change. */
export const getCurrentLanguage = (): string => i18n.language || DEFAULT_LANGUAGE;

/** Whether the tables hold a key that was built from a value of the weather service. */
export const hasText = <Key extends string>(key: Key): key is Key & TextKey => i18n.exists(key);
