import { UnistyleDependency, UnistylesRuntime } from 'react-native-unistyles';
import { type ThemeName, type ThemeTokens, themes } from './themes';

type Listen = (dependencies: UnistyleDependency[], listener: () => void) => () => void;
type Style = Record<string, unknown>;
type Origin = {
  __uni__stylesheet: object;
  __uni__key: string;
  __uni__args?: unknown;
  __stylesheetVariants: unknown;
};
type Services = {
  listener: Record<'addListeners' | 'addStylesheetListeners', Listen> & {
    emitChanges: (dependencies: UnistyleDependency[]) => void;
  };
  registry: { css: { recreate: () => void } };
  shadowRegistry: {
    add: (element: HTMLElement | null, hash?: string) => void;
    addStyles: (styles: (Style | undefined)[], forChild?: boolean) => unknown;
  };
};

/**
 * The engine forgets that a style depends on the theme when it is a function, or stands beside one that depends on
 * something else. So every style is told when the theme changes.
 */
function followTheme({ listener }: Services) {
  for (const name of ['addListeners', 'addStylesheetListeners'] as const) {
    const listen = listener[name];
    listener[name] = (dependencies, onChange) =>
      listen([...new Set([...dependencies, UnistyleDependency.Theme])], onChange);
  }
}

/**
 * Elements that look the same share a class, and a new theme rewrites it. Two that are alike in one theme only
 * would then stay alike, so a class also stands for where its styles come from.
 */
function tellOriginsApart({ shadowRegistry }: Services) {
  const sheets = new WeakMap<object, number>();
  let sheetCount = 0;
  const originOf = (style: Style | undefined) => {
    const secret = Object.entries(style ?? {}).find(([key]) => key.startsWith('unistyles_'))?.[1];
    const {
      __uni__stylesheet: sheet,
      __uni__key,
      __uni__args,
      __stylesheetVariants,
    } = (secret ?? {}) as Partial<Origin>;
    if (!sheet) return undefined;
    if (!sheets.has(sheet)) sheets.set(sheet, (sheetCount += 1));
    return [sheets.get(sheet), __uni__key, __uni__args, __stylesheetVariants];
  };
  const addStyles = shadowRegistry.addStyles;
  shadowRegistry.addStyles = (styles, forChild) =>
    // A property without a value counts for the name of the class, but is not written.
    addStyles([...styles, { [JSON.stringify(styles.map(originOf))]: undefined }], forChild);
}

/**
 * The engine writes its whole sheet anew for each new style. Once is enough for everything that is drawn together,
 * and it is soon enough when the first element stands: nothing can be measured before.
 */
function writeOnce({ listener, registry, shadowRegistry }: Services) {
  const { css } = registry;
  const { add } = shadowRegistry;
  const { emitChanges } = listener;
  const write = css.recreate;
  let isDue = false;
  const writeIfDue = () => {
    if (isDue) write();
    isDue = false;
  };
  css.recreate = () => {
    if (!isDue) queueMicrotask(writeIfDue);
    isDue = true;
  };
  shadowRegistry.add = (element, hash) => {
    if (element) writeIfDue();
    add(element, hash);
  };
  listener.emitChanges = (dependencies) => {
    emitChanges(dependencies);
    writeIfDue();
  };
}

/**
 * Readies the style engine and gives the themes for it. To be called before any style is made: in a browser the
 * engine's way to follow the theme, and its haste, need mending.
 */
export function prepareStyleEngine(): Record<ThemeName, ThemeTokens> {
  const { services } = UnistylesRuntime as unknown as { services: Services };
  followTheme(services);
  tellOriginsApart(services);
  writeOnce(services);
  return themes;
}
