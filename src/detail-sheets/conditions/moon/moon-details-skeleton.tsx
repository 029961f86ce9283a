/*
 * Holds the place of the moon view while its first data loads: a round hero, two lines of text,
 * the two times and a card of phase rows. The circle takes its size from the hero itself, so the
 * two stay equal.
 */
import { Card, HStack, SkeletonGroup, VStack } from '@packages/design-system';
import { Bone, BusyView } from '../states/placeholders';
import { MOON_HERO_SIZE } from './moon-hero';

/**
 * Each entry is both the key and the alignment of one time column, matching moonrise at the start
 * and moonset at the end of the hero's row.
 */
const SIDES = ['flex-start', 'flex-end'] as const;
/**
 * The real number of rows depends on the phases in the response, so the card's height can still
 * change when the data arrives.
 */
const PHASE_ROWS = [0, 1, 2, 3];

export const MoonDetailsSkeleton = ({ label }: { label: string }) => (
  <BusyView label={label} testID="moon-details-skeleton">
    <VStack gap="5">
      <SkeletonGroup>
        <VStack alignItems="center" gap="2.5" spacingHorizontal="3">
          <Bone width={MOON_HERO_SIZE} height={MOON_HERO_SIZE} borderRadius={MOON_HERO_SIZE / 2} />
          <VStack width="100%" alignItems="center" gap="1">
            <Bone width={160} height={24} borderRadius={6} />
            <Bone width={120} height={14} />
          </VStack>
          <HStack width="100%" gap="5" justifyContent="space-between">
            {SIDES.map((side) => (
              <VStack key={side} gap="1" alignItems={side}>
                <Bone width={56} height={10} />
                <Bone width={72} height={14} />
              </VStack>
            ))}
          </HStack>
        </VStack>
      </SkeletonGroup>
      <Card width="100%" spacing="3">
        <SkeletonGroup>
          <VStack gap="2.5">
            {PHASE_ROWS.map((row) => (
              <HStack key={row} gap="2" spacingVertical="1" alignItems="center">
                <Bone width={32} height={32} borderRadius={16} />
                <HStack flex="1" gap="2" justifyContent="space-between">
                  <Bone width={96} height={14} />
                  <Bone width={64} height={14} />
                </HStack>
              </HStack>
            ))}
          </VStack>
        </SkeletonGroup>
      </Card>
    </VStack>
  </BusyView>
);
