import { HStack, SkeletonBone, SkeletonGroup, VStack } from '@packages/design-system';
import { WeatherCard } from '../card-frame';

export function AirQualityCardSkeleton() {
  return (
    <SkeletonGroup>
      <WeatherCard>
        <VStack gap="4" testID="forecast-sheet-skeleton-air-quality">
          <VStack gap="1.5">
            <HStack gap="1.5" alignItems="center">
              <SkeletonBone width={16} height={16} borderRadius={4} />
              <SkeletonBone width={120} height={13.5} borderRadius={4} />
            </HStack>
            <VStack gap="1">
              <SkeletonBone width="92%" height={22} borderRadius={6} />
              <SkeletonBone width="68%" height={22} borderRadius={6} />
            </VStack>
          </VStack>
          <VStack gap="2">
            <SkeletonBone width="100%" height={6} borderRadius={3} />
            <HStack justifyContent="space-between" alignItems="center">
              <SkeletonBone width={48} height={12} borderRadius={4} />
              <SkeletonBone width={128} height={12} borderRadius={4} />
            </HStack>
          </VStack>
          <SkeletonBone width={100} height={10} borderRadius={4} />
        </VStack>
      </WeatherCard>
    </SkeletonGroup>
  );
}
