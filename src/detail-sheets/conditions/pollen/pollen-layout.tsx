import type { PropsWithChildren } from 'react';
import { Card, HStack } from '@packages/design-system';

// Shared by the view and its skeleton, so that nothing moves when the data arrives.

export const KindCard = ({ children }: PropsWithChildren) => (
  <Card spacingHorizontal="3" spacingVertical="2.5">
    {children}
  </Card>
);

export const KindHeader = ({ children }: PropsWithChildren) => (
  <HStack alignItems="center" flexWrap="wrap" gap="1.5" spacingVertical="2">
    {children}
  </HStack>
);

export const PlantRow = ({ children }: PropsWithChildren) => (
  <HStack
    alignItems="center"
    justifyContent="space-between"
    flexWrap="wrap"
    columnGap="2.5"
    rowGap="0.5"
    spacingHorizontal="1.5"
    spacingVertical="2"
  >
    {children}
  </HStack>
);
