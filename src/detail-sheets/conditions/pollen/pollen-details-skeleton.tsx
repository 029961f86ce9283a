/*
 * Mimics the three pollen cards while they load. It builds them from the same card, header and row
 * components as the real view, so spacing has a single source.
 */
import { Box, SkeletonGroup, VStack } from '@packages/design-system';
import { Bone, BusyView } from '../states/placeholders';
import { KindCard, KindHeader, PlantRow } from './pollen-layout';

/** The plant rows of the weed, tree and grass cards. */
const POLLEN_DETAILS_SKELETON_ROWS = [2, 2, 0];

/**
 * A card without plant rows gets a badge in its header instead, as in the real view. With the
 * counts 2, 2 and 0 that is the last card only.
 */
export const PollenDetailsSkeleton = ({ label }: { label: string }) => (
  <BusyView label={label} testID="pollen-details-skeleton">
    <VStack gap="2.5">
      {POLLEN_DETAILS_SKELETON_ROWS.map((rowCount, card) => (
        <KindCard key={card}>
          <SkeletonGroup>
            <KindHeader>
              <Bone width={16} height={16} borderRadius={8} />
              <Box flex="1">
                <Bone width={72} height={14} />
              </Box>
              {rowCount === 0 && <Bone width={64} height={20} borderRadius={10} />}
            </KindHeader>
            {Array.from({ length: rowCount }, (_, row) => (
              <PlantRow key={row}>
                <Bone width={96} height={14} />
                <Bone width={56} height={20} borderRadius={10} />
              </PlantRow>
            ))}
          </SkeletonGroup>
        </KindCard>
      ))}
    </VStack>
  </BusyView>
);
