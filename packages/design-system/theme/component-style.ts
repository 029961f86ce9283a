import type { ComponentStyle } from './component-records';
import type { ThemeTokens } from './themes';

/** Merges the component records at these paths; later ones win and missing ones are skipped. */
export function componentStyle(theme: Pick<ThemeTokens, 'components'>, ...paths: string[]): ComponentStyle {
  const records: Record<string, ComponentStyle> = theme.components;
  return Object.assign(
    {},
    ...paths.map((path) => (Object.hasOwn(records, path) ? records[path] : undefined)),
  );
}
