import { useEffect } from 'react';
import { useColorScheme } from '@/core/appearance';
import { onReturnToForeground } from '@/core/return-to-foreground';
import { logHandledError } from '@/core/telemetry';
import { useIsForecastOnScreen } from '@/pager/forecast-on-screen';
import { useThemeRuntime } from '@design-system';
import { setRootBackgroundColor, setSystemBarsStyle, SystemBars } from '@platform/system-bars';

/** Keeps the system's bars legible, and what shows behind the application in its colour. */
export function SystemBarsController() {
  const { theme } = useThemeRuntime();
  const isDark = useColorScheme() === 'dark';
  // The photo of the forecast is dark at the top in either appearance.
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
        // The system forgets the style while the application is away, and ignores one that it believes is set.
        setSystemBarsStyle(style === 'light' ? 'dark' : 'light');
        setSystemBarsStyle(style);
      }),
    [style],
  );

  return <SystemBars style={style} />;
}
