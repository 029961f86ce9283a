import { DarkTheme, ThemeProvider } from 'expo-router';
import { type ComponentType, type PropsWithChildren, type ReactNode, StrictMode } from 'react';
import { useUnistyles } from 'react-native-unistyles';
import { LorixGestureProvider } from '@design-system';
import { NavigationStack } from './navigation-stack';

type Layer = ComponentType<PropsWithChildren>;

/**
 * Everything that stands around the screens, outermost first. A holder may read every holder above it and
 * none below it.
 */
const layers: Layer[] = [];

const nest = (content: ReactNode) =>
  layers.reduceRight<ReactNode>((inside, Layer) => <Layer>{inside}</Layer>, content);

export function RootLayout() {
  const { theme } = useUnistyles();
  return (
    <StrictMode>
      <LorixGestureProvider>
        <ThemeProvider
          value={{
            ...DarkTheme,
            colors: { ...DarkTheme.colors, background: theme.colors.background.primary },
          }}
        >
          {nest(<NavigationStack />)}
        </ThemeProvider>
      </LorixGestureProvider>
    </StrictMode>
  );
}
