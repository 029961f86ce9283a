import type { PropsWithChildren } from 'react';
import { View, type ViewProps } from 'react-native';

/** Stands around everything that follows the keyboard on screen. */
export const KeyboardProvider = ({ children }: PropsWithChildren) => <>{children}</>;

/** A box that ends where the keyboard begins. A browser sees to that by itself. */
export const KeyboardAvoidingView = (props: ViewProps) => <View {...props} />;

export const useIsKeyboardVisible = (): boolean => false;
