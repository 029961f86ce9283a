import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

/**
 * Keeps screen readers, and a browser's keyboard, away from what lies beneath an overlay. The overlay cannot do
 * that itself: `accessibilityViewIsModal` works on iOS only.
 */
export function Covered({ isCovered, children }: PropsWithChildren<{ isCovered: boolean }>) {
  const browserProps: object = { inert: isCovered };
  return (
    // Not collapsable: Android would otherwise move the screens to another parent when the props change.
    <View {...browserProps} aria-hidden={isCovered || undefined} collapsable={false} style={styles.fill}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
