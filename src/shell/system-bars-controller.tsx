import { useEffect } from 'react';
import { useColorScheme } from '@/core/appearance';
import { logHandledError } from '@/core/telemetry';
import { useIsForecastOnScreen } from '@/pager/forecast-on-screen';
import { useTheme } from '@packages/design-system';
import { onReturnToForeground } from '@packages/platform/return-to-foreground';
import { setRootBackgroundColor, setSystemBarsStyle, SystemBars } from '@packages/platform/system-bars';

/** Keeps the system bar icons legible and the root view's background in the theme's colour. */
export function AndroidSystemBarsController() {
  const theme = useTheme();
  const isDark = useColorScheme() === 'dark';
  // The forecast's photo is dark at the top in both themes.
  const style = useIsForecastOnScreen() || isDark ? 'light' : 'dark';
  const backgroundColor = theme.colors.background.primary;

  useEffect(() => {
    setRootBackgroundColor(backgroundColor).catch((error: unknown) =>
      logHandledError(error, { feature: 'display-preference', stage: 'android-root-background' }),
    );
  }, [backgroundColor]);

  useEffect(
    () =>
      onReturnToForeground(() => {
        // Android can reset the style in the background, and `SystemBars.setStyle` skips an unchanged value.
        setSystemBarsStyle(style === 'light' ? 'dark' : 'light');
        setSystemBarsStyle(style);
      }),
    [style],
  );

  return <SystemBars style={style} />;
}
