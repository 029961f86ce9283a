import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { HStack, SkeletonBone, SkeletonGroup, VStack } from '@packages/design-system';
import { WeatherCard } from '../card-frame';
import { columnHeight, columnsToFill, COLUMN_GAP, COLUMN_WIDTH, STRIP_INSET } from './skeleton-columns';

export function TodayForecastSkeleton() {
  const [stripWidth, setStripWidth] = useState(0);
  return (
    <SkeletonGroup>
      <WeatherCard>
        <VStack gap="0.5">
          <VStack spacing="0.5" gap="1">
            <SkeletonBone width={60} height={10} borderRadius={4} />
            <SkeletonBone width={200} height={18} borderRadius={6} />
            <HStack justifyContent="space-between" alignItems="center">
              <HStack gap="1">
                <SkeletonBone width={32} height={20} borderRadius={4} />
                <SkeletonBone width={32} height={20} borderRadius={4} />
              </HStack>
              <HStack gap="0.5">
                <SkeletonBone width={24} height={24} borderRadius={12} />
                <SkeletonBone width={48} height={20} borderRadius={4} />
              </HStack>
            </HStack>
          </VStack>
          <View
            onLayout={({ nativeEvent }) => setStripWidth(Math.round(nativeEvent.layout.width))}
            style={styles.strip}
          >
            {Array.from({ length: columnsToFill(stripWidth) }, (_, column) => (
              <SkeletonBone
                key={column}
                width={COLUMN_WIDTH}
                height={columnHeight(column)}
                borderRadius={12}
                style={styles.column}
              />
            ))}
          </View>
        </VStack>
      </WeatherCard>
    </SkeletonGroup>
  );
}

const styles = StyleSheet.create({
  strip: {
    flexDirection: 'row',
    alignItems: 'flex-end',
    height: 136,
    columnGap: COLUMN_GAP,
    marginHorizontal: -STRIP_INSET,
    paddingHorizontal: STRIP_INSET,
    overflow: 'hidden',
  },
  column: { flexShrink: 0 },
});
