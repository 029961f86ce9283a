/*
 * Adapts react-native-keyboard-controller, whose provider must sit above both the avoiding view
 * and the visibility hook. `behavior` follows the spread props, so a caller cannot override it.
 */
import type { PropsWithChildren } from 'react';
import type { ViewProps } from 'react-native';
import {
  KeyboardAvoidingView as AvoidingView,
  KeyboardProvider as Provider,
  useKeyboardState,
} from 'react-native-keyboard-controller';

export const KeyboardProvider = ({ children }: PropsWithChildren) => <Provider>{children}</Provider>;

export const KeyboardAvoidingView = (props: ViewProps) => <AvoidingView {...props} behavior="height" />;

export const useIsKeyboardVisible = (): boolean => useKeyboardState((keyboard) => keyboard.isVisible);
