import type { ComponentProps } from 'react';
import { View } from 'react-native';

export type SpokenViewProps = ComponentProps<typeof View> & { accessibilityLabel: string };

/** Several parts that a screen reader says as one sentence. A browser does so only for what it takes for a picture. */
export const SpokenView = (props: SpokenViewProps) => <View {...props} role="img" />;
