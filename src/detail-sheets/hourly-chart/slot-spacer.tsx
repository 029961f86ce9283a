import { View } from 'react-native';
import { getSlotCount } from './bar-geometry';

/** Takes up the empty slots in a row of a padded chart. */
export function SlotSpacer({ pointCount, testID }: { pointCount: number; testID: string }) {
  const flex = getSlotCount(pointCount) - pointCount;
  return flex > 0 ? <View testID={testID} style={{ flex }} /> : null;
}
