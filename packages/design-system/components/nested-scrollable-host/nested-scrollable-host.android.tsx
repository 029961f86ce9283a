import { View } from 'react-native';
import type { NestedScrollableHostProps } from './nested-scrollable-host';

/** The gesture kit's scroll view takes its drags before the native pager sees them. */
export const NestedScrollableHost = (props: NestedScrollableHostProps) => <View {...props} />;
