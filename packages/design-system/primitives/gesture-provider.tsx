/*
 * Wraps the application in a gesture root that fills its parent, and sets up click suppression on
 * the whole document.
 */
import { type PropsWithChildren, useEffect } from 'react';
import { StyleSheet } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { preventStrayClicks } from '@packages/platform/browser-stray-events';

/** The gesture root. Also suppresses a browser's unintended clicks. */
export function LorixGestureProvider({ children }: PropsWithChildren) {
  // Runs once per mount; React takes the call's return value as the cleanup.
  useEffect(() => preventStrayClicks(document.documentElement), []);
  return <GestureHandlerRootView style={styles.root}>{children}</GestureHandlerRootView>;
}

const styles = StyleSheet.create({ root: { flex: 1 } });
