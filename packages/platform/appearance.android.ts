import { Appearance } from 'react-native';
import type { ColorScheme } from './appearance';

export const setColorScheme = (scheme: ColorScheme | 'follow'): void =>
  Appearance.setColorScheme(scheme === 'follow' ? 'auto' : scheme);

export const getColorScheme = (): ColorScheme | null => Appearance.getColorScheme();

export function onColorSchemeChange(listener: (scheme: ColorScheme | null) => void): () => void {
  const subscription = Appearance.addChangeListener(({ colorScheme }) => listener(colorScheme));
  return () => subscription.remove();
}
