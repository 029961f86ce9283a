import type { ComponentStyle } from './component-records';
import type { ThemeTokens } from './themes';

/** The component records under these paths, later ones over earlier ones. A missing record adds nothing. */
export function componentStyle(theme: Pick<ThemeTokens, 'components'>, ...paths: string[]): ComponentStyle {
  const records: Record<string, ComponentStyle> = theme.components;
  return Object.assign(
    {},
    ...paths.map((path) => (Object.hasOwn(records, path) ? records[path] : undefined)),
  );
}
