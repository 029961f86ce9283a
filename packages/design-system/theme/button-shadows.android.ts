import type { ComponentStyle } from './component-records';

/** Android redraws an inset shadow on every frame of its fade, so a pressed button changes only its background. */
export function disableAndroidAnimatedButtonShadows<Records extends object>(components: Records): Records {
  const records = Object.entries(components as Record<string, ComponentStyle>).map(([key, style]) => {
    if (!/^button\/.*\/pressed$/.test(key)) return [key, style];
    const { boxShadow: _, ...rest } = style;
    return [key, rest];
  });
  return Object.fromEntries(records) as Records;
}
