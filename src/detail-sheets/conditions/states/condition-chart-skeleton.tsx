import type { PropsWithChildren } from 'react';
import { Box, Card, HStack, SkeletonGroup, VStack } from '@packages/design-system';
import { AXIS_LABEL_ROW_HEIGHT } from '../../hourly-chart/axis-labels';
import { HOURLY_BAR_CHART_HEIGHT } from '../../hourly-chart/bar-geometry';
import { Bone, BusyView } from './placeholders';

/** The curve of a day: low before dawn, high in the early afternoon. */
// oxfmt-ignore
const BAR_PERCENTS = [55, 50, 45, 42, 40, 42, 48, 56, 64, 72, 78, 84, 88, 90, 88, 84, 78, 72, 66, 62, 58, 56, 54, 52];
/**
 * Serves only as keys for four placeholder labels; the numbers are not shown.
 */
const AXIS_LABELS = [0, 1, 2, 3];

/**
 * The children are drawn inside the card but below the busy area, so its loading label does not
 * cover them.
 */
type ConditionChartSkeletonProps = PropsWithChildren<{ minHeight: number; label: string }>;

/**
 * Each bar is a percentage of the row's fixed height and stands on its lower edge. The 24 values
 * run from 40% at index 4 to 90% at index 13. Without a height on the row, the percentages would
 * have nothing to refer to.
 */
export function ConditionChartSkeleton({ minHeight, label, children }: ConditionChartSkeletonProps) {
  return (
    <Card spacing="3" rowGap="4" minHeight={minHeight} testID="condition-chart-skeleton">
      <BusyView label={label}>
        <SkeletonGroup>
          <VStack gap="4">
            <VStack gap="1.5">
              <Bone width={64} height={16} />
              <Bone width={128} height={16} />
            </VStack>
            <VStack>
              <HStack height={HOURLY_BAR_CHART_HEIGHT} gap="0.5">
                {BAR_PERCENTS.map((percent, hour) => (
                  <Box key={hour} flex="1" justifyContent="flex-end">
                    <Bone width="100%" height={`${percent}%`} />
                  </Box>
                ))}
              </HStack>
              <HStack height={AXIS_LABEL_ROW_HEIGHT} spacingTop="1" justifyContent="space-between">
                {AXIS_LABELS.map((key) => (
                  <Bone key={key} width={32} height={10} />
                ))}
              </HStack>
            </VStack>
            <HStack spacingVertical="2" alignItems="center" justifyContent="space-between">
              <Bone width={96} height={12} />
              <Bone width={48} height={12} />
            </HStack>
          </VStack>
        </SkeletonGroup>
      </BusyView>
      {children}
    </Card>
  );
}
