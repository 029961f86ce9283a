import { StyleSheet } from 'react-native-unistyles';
import { AirQualityCardSkeleton } from '@/cards/air-quality';
import { ComingUpCardSkeleton } from '@/cards/coming-up';
import { PollenCardSkeleton } from '@/cards/pollen';
import { TodayForecastSkeleton } from '@/cards/today-forecast';
import { HStack, VStack } from '@design-system';
import type { ForecastLayout } from '../forecast-layout';

/** Stands in the sheet until the forecast of the page is there. */
export function ForecastSheetSkeleton({ layout }: { layout: ForecastLayout }) {
  return (
    <VStack width="100%" gap="2.5" testID={`forecast-sheet-skeleton-${layout}`}>
      <TodayForecastSkeleton />
      {layout === 'oneColumn' ? (
        <>
          <ComingUpCardSkeleton />
          <AirQualityCardSkeleton />
          <PollenCardSkeleton />
        </>
      ) : (
        <HStack width="100%" gap="2.5" alignItems="flex-start" testID="forecast-sheet-skeleton-columns">
          <VStack gap="2.5" minWidth={0} style={styles.primaryColumn}>
            <ComingUpCardSkeleton dayRowCount={7} />
          </VStack>
          <VStack gap="2.5" minWidth={0} flex="1">
            <AirQualityCardSkeleton />
            <PollenCardSkeleton />
          </VStack>
        </HStack>
      )}
    </VStack>
  );
}

// As wide as the cards' own column.
const styles = StyleSheet.create({ primaryColumn: { flexBasis: 0, flexGrow: 1.35, flexShrink: 1 } });
