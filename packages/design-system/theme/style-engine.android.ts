import type { ComponentStyle } from './component-records';
import { makeThemes, type ThemeTokens } from './themes';

/** Android redraws an inset shadow on every frame of its fade, so a pressed button changes only its background. */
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
