import { Box, SkeletonBone } from '@packages/design-system';

// Sized like the content they replace, to avoid a layout shift.

export const PlaceCardWeatherIconSkeleton = () => <SkeletonBone width={32} height={32} borderRadius={16} />;

export const PlaceCardNameSkeleton = ({ isCurrentLocation = false }) => (
  <SkeletonBone width={isCurrentLocation ? 120 : 144} height={16} borderRadius={4} />
);

export const PlaceCardConditionSkeleton = () => (
  <Box spacingTop="1">
    <SkeletonBone width={112} height={14} borderRadius={4} />
  </Box>
);

export const PlaceCardTemperatureSkeleton = () => <SkeletonBone width={40} height={24} borderRadius={6} />;
