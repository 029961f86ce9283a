import type { PropsWithChildren } from 'react';
import { View, type ViewProps } from 'react-native';

/** Must wrap every `KeyboardAvoidingView`. */
export const KeyboardProvider = ({ children }: PropsWithChildren) => <>{children}</>;

/** A view that ends above the keyboard. A browser resizes its viewport by itself. */
export const KeyboardAvoidingView = (props: ViewProps) => <View {...props} />;

export const useIsKeyboardVisible = (): boolean => false;
