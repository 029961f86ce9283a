import { type PropsWithChildren, useEffect } from 'react';
import { StyleSheet } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { preventClicksAfterDrags } from '@packages/platform/browser-drags';

/** The gesture root. Also suppresses the click that a browser fires at the end of a drag. */
export function LorixGestureProvider({ children }: PropsWithChildren) {
  useEffect(() => preventClicksAfterDrags(document.documentElement), []);
  return <GestureHandlerRootView style={styles.root}>{children}</GestureHandlerRootView>;
}

const styles = StyleSheet.create({ root: { flex: 1 } });
