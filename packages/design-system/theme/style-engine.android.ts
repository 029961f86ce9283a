import type { ComponentStyle } from './component-records';
import { makeThemes, type ThemeTokens } from './themes';

/** Android draws an inner shadow anew in every frame of a fade, so here a pressed button changes its ground only. */
function disableAndroidAnimatedButtonShadows(
  components: ThemeTokens['components'],
): ThemeTokens['components'] {
  const records = Object.entries<ComponentStyle>(components).map(([key, style]) => {
    if (!/^button\/.*\/pressed$/.test(key)) return [key, style];
    const { boxShadow: _, ...rest } = style;
    return [key, rest];
  });
  return Object.fromEntries(records);
}

export const prepareStyleEngine = () => makeThemes(disableAndroidAnimatedButtonShadows);
