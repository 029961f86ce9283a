import { csCZ } from './tables/cs-CZ';
import { daDK } from './tables/da-DK';
import { deDE } from './tables/de-DE';
import { elGR } from './tables/el-GR';
import { enGB } from './tables/en-GB';
import { enUS } from './tables/en-US';
import { esES } from './tables/es-ES';
import { esMX } from './tables/es-MX';
import { fiFI } from './tables/fi-FI';
import { frCA } from './tables/fr-CA';
import { frFR } from './tables/fr-FR';
import { itIT } from './tables/it-IT';
import { koKR } from './tables/ko-KR';
import { nbNO } from './tables/nb-NO';
import { nlNL } from './tables/nl-NL';
import { plPL } from './tables/pl-PL';
import { ptBR } from './tables/pt-BR';
import { ptPT } from './tables/pt-PT';
import { ruRU } from './tables/ru-RU';
import { skSK } from './tables/sk-SK';
import { svSE } from './tables/sv-SE';
import { trTR } from './tables/tr-TR';
import { ukUA } from './tables/uk-UA';
import { viVN } from './tables/vi-VN';
import { zhHansCN } from './tables/zh-Hans-CN';
import { zhHantTW } from './tables/zh-Hant-TW';
import type { StringTable } from './texts';

/** With inline requires, a table's module is evaluated only when i18next first reads the getter. */
const lazy = (getTable: () => StringTable) => ({
  get translation() {
    return getTable();
  },
});

/**
 * The string tables as i18next reads them. The order matters: where a device's locale fits several tags equally
 * well, the first one wins.
 */
export const resources = {
  'cs-CZ': lazy(() => csCZ),
  'da-DK': lazy(() => daDK),
  'de-DE': lazy(() => deDE),
  'el-GR': lazy(() => elGR),
  'en-GB': lazy(() => enGB),
  'en-US': lazy(() => enUS),
  'es-ES': lazy(() => esES),
  'es-MX': lazy(() => esMX),
  'es-US': lazy(() => esMX),
  'fi-FI': lazy(() => fiFI),
  'fr-CA': lazy(() => frCA),
  'fr-FR': lazy(() => frFR),
  'it-IT': lazy(() => itIT),
  'ko-KR': lazy(() => koKR),
  'nb-NO': lazy(() => nbNO),
  'nl-NL': lazy(() => nlNL),
  'pl-PL': lazy(() => plPL),
  'pt-BR': lazy(() => ptBR),
  'pt-PT': lazy(() => ptPT),
  'ru-RU': lazy(() => ruRU),
  'sk-SK': lazy(() => skSK),
  'sv-SE': lazy(() => svSE),
  'tr-TR': lazy(() => trTR),
  'uk-UA': lazy(() => ukUA),
  'vi-VN': lazy(() => viVN),
  'zh-Hans-CN': lazy(() => zhHansCN),
  'zh-Hant-TW': lazy(() => zhHantTW),
};

export const availableLanguages = Object.keys(resources) as (keyof typeof resources)[];
