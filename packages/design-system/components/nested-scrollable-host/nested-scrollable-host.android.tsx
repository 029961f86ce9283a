import { View } from 'react-native';
import type { NestedScrollableHostProps } from './nested-scrollable-host';

/** A plain view suffices: Gesture Handler's `ScrollView` claims its drags before the native pager does. */
export const NestedScrollableHost = (props: NestedScrollableHostProps) => <View {...props} />;
