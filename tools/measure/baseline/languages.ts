/*
 * Sets up i18next synchronously with one inlined string, ready for the first render.
 */
import i18next from 'i18next';
import { initReactI18next } from 'react-i18next';

void i18next.use(initReactI18next).init({
  lng: 'en',
  initAsync: false,
  resources: { en: { translation: { temperature: '{{value}}°' } } },
});
