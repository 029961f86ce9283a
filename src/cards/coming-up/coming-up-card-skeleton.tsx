import { StyleSheet, View } from 'react-native';
import { Box, HStack, SkeletonBone, SkeletonGroup } from '@packages/design-system';
import { WeatherCard } from '../card-frame';

export const SKELETON_DAYS = 5;

export function ComingUpCardSkeleton({ dayRowCount = SKELETON_DAYS }: { dayRowCount?: number }) {
  return (
    <SkeletonGroup>
      <WeatherCard>
        <Box spacing="0.5">
          <SkeletonBone width={80} height={10} borderRadius={4} />
          <SkeletonBone width={220} height={18} style={styles.headline} />
        </Box>
        <View style={styles.rows}>
          {Array.from({ length: dayRowCount }, (_, row) => (
            <DayRowBone key={row} />
          ))}
        </View>
      </WeatherCard>
    </SkeletonGroup>
  );
}

const DayRowBone = () => (
  <HStack alignItems="center" gap="2" spacingVertical="2" spacingHorizontal="3">
    <SkeletonBone width={16} height={16} borderRadius={4} />
    <SkeletonBone width={48} height={14} borderRadius={4} />
    <SkeletonBone width={32} height={32} borderRadius={16} />
    <Box flex="1" />
    <SkeletonBone width={24} height={14} borderRadius={4} />
    <SkeletonBone width={68} height={8} borderRadius={4} />
    <SkeletonBone width={24} height={14} borderRadius={4} />
  </HStack>
);

const styles = StyleSheet.create({
  headline: { marginTop: 9.5 },
  rows: { marginTop: 8, marginHorizontal: -12 },
});
