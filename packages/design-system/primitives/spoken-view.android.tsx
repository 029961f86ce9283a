/*
 * Makes a view one text element for screen readers, whatever `accessible` callers pass.
 */
import { View } from 'react-native';
import type { SpokenViewProps } from './spoken-view';

export const SpokenView = (props: SpokenViewProps) => <View accessibilityRole="text" {...props} accessible />;
