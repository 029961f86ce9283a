import { ScrollView } from 'react-native-gesture-handler';
import type { SnappingRowProps } from './snapping-row';

/** Gesture Handler's scroll view claims horizontal drags before the pager around it does. */
export const SnappingRow = (props: SnappingRowProps) => (
  <ScrollView horizontal showsHorizontalScrollIndicator={false} decelerationRate="normal" {...props} />
);
