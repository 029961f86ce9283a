import { type PropsWithChildren, useEffect } from 'react';
import { StyleSheet } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { preventClicksAfterDrags } from '@platform/browser-drags';

/** Gestures are recognised below it. A sheet that the system draws in a window of its own needs another one. */
export function LorixGestureProvider({ children }: PropsWithChildren) {
  useEffect(() => preventClicksAfterDrags(document.documentElement), []);
  return <GestureHandlerRootView style={styles.root}>{children}</GestureHandlerRootView>;
}

const styles = StyleSheet.create({ root: { flex: 1 } });
