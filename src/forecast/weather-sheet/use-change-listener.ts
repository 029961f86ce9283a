import { useLayoutEffect } from 'react';
import type { SharedValue } from 'react-native-reanimated';
import { scheduleOnUI } from 'react-native-worklets';

/** Reanimated numbers its own listeners from 10000. A value can have one listener of this hook. */
const LISTENER_ID = 1;

/**
 * Calls the worklet at once and then synchronously on every change of `value`. `useAnimatedReaction` runs later, and
 * what it writes may reach derived values and styles only in the next frame.
 */
export function useChangeListener<Value>(value: SharedValue<Value>, listener: (value: Value) => void) {
  useLayoutEffect(() => {
    scheduleOnUI(() => {
      value.addListener(LISTENER_ID, listener);
      listener(value.get());
    });
    return () => scheduleOnUI(() => value.removeListener(LISTENER_ID));
  }, [value, listener]);
}
