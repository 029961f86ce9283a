// The native half of Unistyles. As on a phone, a change of theme reaches only those views that are linked, and
// whose styles the Babel plugin has marked as depending on the theme.

import { readFileSync } from 'node:fs';
import { withNoOpFallback } from './engine.mjs';

const [THEME, THEME_NAME] = [0, 1];
const secretOf = (style) => Object.entries(style).find(([key]) => key.startsWith('unistyles_'))?.[1];

export function installStyles({ global, copy }, views, { screen, insets, fontScale }, { later }) {
  const links = new Map();
  const listeners = new Set();
  const sheets = [];
  let config;
  const breakpointsNow = () =>
    Object.keys(config.breakpoints).filter((name) => config.breakpoints[name] <= screen.width);
  const isPortrait = screen.height > screen.width;
  const miniRuntime = () => ({
    ...copy({ screen, insets: { ...insets, ime: 0 }, fontScale, isPortrait, isLandscape: !isPortrait }),
    themeName: runtime.themeName,
    breakpoint: breakpointsNow().at(-1),
  });

  /** Resolves breakpoint values and drops web-only styles. */
  function resolve(style) {
    const resolved = new global.Object();
    for (const [key, value] of Object.entries(style)) {
      if (key === 'uni__dependencies' || key === '_web') continue;
      const isByBreakpoint =
        value && typeof value === 'object' && !Array.isArray(value) && !key.endsWith('Offset');
      if (key === 'boxShadow' && typeof value === 'string')
        resolved[key] = styleSheet.jsMethods.parseBoxShadowString(value);
      else resolved[key] = isByBreakpoint ? value[breakpointsNow().findLast((name) => name in value)] : value;
    }
    return resolved;
  }

  function create(source) {
    const evaluate = () =>
      typeof source === 'function' ? source(runtime.getTheme(), miniRuntime()) : source;
    const sheet = { raw: evaluate(), resolvedStyles: {}, followsTheme: source.length === 1 };
    sheet.refresh = () => Object.assign(sheet, { raw: evaluate(), resolvedStyles: {} });
    const id = sheets.push(sheet);
    function make(key, args) {
      const read = () => (args ? sheet.raw[key](...args) : sheet.raw[key]);
      const dependencies = read().uni__dependencies ?? [];
      sheet.followsTheme ||= dependencies.includes(THEME);
      const secret = Object.defineProperties(new global.Object(), {
        uni__getStyles: { value: () => resolve(read()) },
        uni__dependencies: { value: dependencies },
      });
      return Object.assign(resolve(read()), { [`unistyles_${id}_${key}`]: secret });
    }
    const get = (key) =>
      typeof sheet.raw[key] === 'function'
        ? (...args) => make(key, args)
        : (sheet.resolvedStyles[key] ??= make(key));
    const getters = Object.keys(sheet.raw).map((key) => [key, { get: () => get(key), enumerable: true }]);
    return Object.defineProperties({}, Object.fromEntries(getters));
  }

  function applyTheme() {
    for (const sheet of sheets) if (sheet.followsTheme) sheet.refresh();
    for (const [view, styles] of links) {
      if (!styles.some((style) => secretOf(style)?.uni__dependencies.includes(THEME))) continue;
      const style = Object.assign({}, ...styles.map((one) => secretOf(one)?.uni__getStyles() ?? one));
      const colours = Object.entries(style).filter(([key]) => /color$/i.test(key));
      const { processColor } = styleSheet.jsMethods;
      views.update(view, Object.fromEntries(colours.map(([key, colour]) => [key, processColor(colour)])));
    }
    for (const listener of Array.from(listeners)) listener([THEME, THEME_NAME]);
  }

  const runtime = withNoOpFallback({
    themeName: undefined,
    getTheme: (name) => config.themes[name ?? runtime.themeName],
    setTheme(name) {
      if (name !== runtime.themeName) later(applyTheme);
      runtime.themeName = name;
    },
    get miniRuntime() {
      return miniRuntime();
    },
    createHybridStatusBar: () => ({}),
  });
  const styleSheet = withNoOpFallback({
    create,
    hairlineWidth: 1 / 3,
    configure: (options) => void ((config = options), (runtime.themeName = options.settings.initialTheme)),
    addChangeListener: (listener) => (listeners.add(listener), () => listeners.delete(listener)),
  });
  const objects = {
    UnistylesRuntime: runtime,
    UnistylesStyleSheet: styleSheet,
    UnistylesShadowRegistry: withNoOpFallback({
      link: (node, styles) => links.set(node.view, styles),
      unlink: (node) => links.delete(node.view),
    }),
  };
  const { version } = JSON.parse(
    readFileSync('node_modules/react-native-nitro-modules/package.json', 'utf8'),
  );
  global.NitroModulesProxy = withNoOpFallback({ version, createHybridObject: (name) => objects[name] });
}
