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
 * Unistyles loses the theme dependency of a dynamic style function, and of a style that is combined with one that has
 * other dependencies. Subscribe every style to theme changes.
 */
function subscribeAllStylesToTheme({ listener }: Services) {
  for (const name of ['addListeners', 'addStylesheetListeners'] as const) {
    const listen = listener[name];
    listener[name] = (dependencies, onChange) =>
      listen([...new Set([...dependencies, UnistyleDependency.Theme])], onChange);
  }
}

/**
 * Unistyles names a CSS class by a hash of its values and rewrites it on a theme change, so two styles that are equal
 * in only one theme would collide. Add each style's origin to the hash.
 */
function hashStyleOrigins({ shadowRegistry }: Services) {
  const sheets = new WeakMap<object, number>();
  let sheetCount = 0;
  const originOf = (style: Style | undefined) => {
    const metadata = Object.entries(style ?? {}).find(([key]) => key.startsWith('unistyles_'))?.[1];
    const {
      __uni__stylesheet: sheet,
      __uni__key,
      __uni__args,
      __stylesheetVariants,
    } = (metadata ?? {}) as Partial<Origin>;
    if (!sheet) return undefined;
    if (!sheets.has(sheet)) sheets.set(sheet, (sheetCount += 1));
    return [sheets.get(sheet), __uni__key, __uni__args, __stylesheetVariants];
  };
  const addStyles = shadowRegistry.addStyles;
  shadowRegistry.addStyles = (styles, forChild) =>
    // An undefined property changes the hash but emits no CSS.
    addStyles([...styles, { [JSON.stringify(styles.map(originOf))]: undefined }], forChild);
}

/**
 * Unistyles rewrites its whole style sheet for each new style. Batch that into one write per commit, flushed when the
 * first styled view attaches its ref, which is before that view can be measured. A commit without a new ref is caught
 * by its DOM change. A microtask would be too early: it runs after every slice of a concurrent render.
 */
function batchSheetWrites({ listener, registry, shadowRegistry }: Services) {
  const { css } = registry;
  const { add } = shadowRegistry;
  const { emitChanges } = listener;
  const write = css.recreate;
  let isDue = false;
  const domChanges = new MutationObserver(writeIfDue);
  function writeIfDue() {
    if (!isDue) return;
    isDue = false;
    domChanges.disconnect();
    write();
  }
  css.recreate = () => {
    if (!isDue)
      domChanges.observe(document.body, { subtree: true, childList: true, attributeFilter: ['class'] });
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

/** Patches Unistyles' web runtime and returns the themes. Must run before any style sheet is created. */
export function prepareStyleEngine(): Record<ThemeName, ThemeTokens> {
  const { services } = UnistylesRuntime as unknown as { services: Services };
  subscribeAllStylesToTheme(services);
  hashStyleOrigins(services);
  batchSheetWrites(services);
  return themes;
}
