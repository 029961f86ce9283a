import { Appearance } from 'react-native';
import type { ColorScheme } from './appearance';
import { onReturnToForeground } from './return-to-foreground';

/** What is on screen until Android reports a change: it lifts an override later, on its main thread. */
let override: ColorScheme | null = null;

export function overrideColorScheme(scheme: ColorScheme): void {
  override = scheme;
  Appearance.setColorScheme(scheme);
}

export function followColorScheme(listener: (scheme: ColorScheme | null) => void): () => void {
  const read = () => {
    Appearance.setColorScheme('auto');
    listener(override ?? Appearance.getColorScheme());
  };
  read();
  const subscription = Appearance.addChangeListener(({ colorScheme }) => {
    override = null;
    listener(colorScheme);
  });
  // A recreated activity starts in the device's latest scheme without reporting a change.
  const stopReading = onReturnToForeground(() => {
    override = null;
    read();
  });
  return () => {
    subscription.remove();
    stopReading();
  };
}
