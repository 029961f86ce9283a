import { POLLEN_KINDS } from '@/weather/pollen-kinds';
import { cappedTextStyle, HStack, SkeletonBone, SkeletonGroup, VStack } from '@packages/design-system';
import { useWindow } from '@packages/platform/window';
import { WeatherCard } from '../card-frame';
import { usePollenStackedLayout } from './use-pollen-stacked-layout';

const plants = [0, 1];

export function PollenCardSkeleton() {
  const { fontScale } = useWindow();
  const isStacked = usePollenStackedLayout();
  const listHeight = POLLEN_KINDS.length * (cappedTextStyle(fontScale, 'label2').lineHeight + 12) + 10;
  return (
    <SkeletonGroup>
      <WeatherCard>
        <VStack gap="3" testID="forecast-sheet-skeleton-pollen">
          <HStack gap="1.5" alignItems="center">
            <SkeletonBone width={16} height={16} borderRadius={8} />
            <SkeletonBone width={56} height={13.5} borderRadius={4} />
          </HStack>
          {!isStacked && (
            <HStack>
              {POLLEN_KINDS.map((kind) => (
                <VStack key={kind} flex="1" alignItems="center" spacingVertical="1">
                  <SkeletonBone width={54} height={54} borderRadius={27} />
                </VStack>
              ))}
            </HStack>
          )}
          {isStacked ? (
            <SkeletonBone width="100%" height={listHeight} borderRadius={32} />
          ) : (
            <SkeletonBone width="100%" height={34} borderRadius={17} />
          )}
          <VStack>
            {plants.map((plant) => (
              <HStack
                key={plant}
                alignItems="center"
                justifyContent="space-between"
                spacingHorizontal="1.5"
                spacingVertical="2"
              >
                <SkeletonBone width={96} height={14} borderRadius={4} />
                <SkeletonBone width={64} height={22} borderRadius={11} />
              </HStack>
            ))}
          </VStack>
        </VStack>
      </WeatherCard>
    </SkeletonGroup>
  );
}
