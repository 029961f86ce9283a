import { AirQualityCardSkeleton } from '@/cards/air-quality';
import { ComingUpCardSkeleton } from '@/cards/coming-up';
import { PollenCardSkeleton } from '@/cards/pollen';
import { TodayForecastSkeleton } from '@/cards/today-forecast';
import { VStack } from '@packages/design-system';
import type { ForecastLayout } from '../forecast-layout';
import { Columns } from './columns';

/** The sheet's content until the page's daily forecast is cached. */
export function ForecastSheetSkeleton({ layout }: { layout: ForecastLayout }) {
  return (
    <VStack width="100%" gap="2.5" testID={`forecast-sheet-skeleton-${layout}`}>
      <TodayForecastSkeleton />
      <Columns
        layout={layout}
        testID="forecast-sheet-skeleton-columns"
        primary={<ComingUpCardSkeleton dayRowCount={layout === 'twoColumn' ? 7 : undefined} />}
        secondary={
          <>
            <AirQualityCardSkeleton />
            <PollenCardSkeleton />
          </>
        }
      />
    </VStack>
  );
}
