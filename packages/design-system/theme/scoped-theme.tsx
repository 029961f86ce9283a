import { createContext, type PropsWithChildren, use } from 'react';
import { UnistylesRuntime, useUnistyles } from 'react-native-unistyles';
import type { ThemeName, ThemeTokens } from './themes';

const ScopedThemeContext = createContext<ThemeName | undefined>(undefined);

/**
 * Renders design system components in the named theme, whatever the application's theme. Styles from
 * `StyleSheet.create` do not follow it: inside a scope use token props or `useThemeRuntime`.
 *
 * Unistyles' own `ScopedTheme` sets a global for one render pass, so a child that re-renders alone loses the scope.
 */
export function ScopedTheme({ name, children }: PropsWithChildren<{ name: ThemeName }>) {
  return <ScopedThemeContext value={name}>{children}</ScopedThemeContext>;
}

/** The tokens of the enclosing `ScopedTheme`, if any. Does not subscribe to the application's theme. */
export function useScopedTheme(): ThemeTokens | undefined {
  const name = use(ScopedThemeContext);
  return name && UnistylesRuntime.getTheme(name);
}

/** `useUnistyles`, aware of `ScopedTheme`. */
export function useThemeRuntime(): ReturnType<typeof useUnistyles> {
  const name = use(ScopedThemeContext);
  const global = useUnistyles();
  if (!name) return global;
  // A proxy, not a copy: Unistyles subscribes to each runtime field that is read.
  const rt = new Proxy(global.rt, {
    get: (runtime, field) => (field === 'themeName' ? name : Reflect.get(runtime, field)),
  });
  return { theme: UnistylesRuntime.getTheme(name), rt };
}
