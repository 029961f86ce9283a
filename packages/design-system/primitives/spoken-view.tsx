import type { ComponentProps } from 'react';
import { View } from 'react-native';

export type SpokenViewProps = ComponentProps<typeof View> & { accessibilityLabel: string };

/** Groups its children under one screen reader label. In a browser only `role="img"` does that. */
export const SpokenView = (props: SpokenViewProps) => <View {...props} role="img" />;
