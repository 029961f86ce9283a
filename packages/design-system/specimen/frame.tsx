import type { PropsWithChildren, ReactNode } from 'react';
import { Card, HStack, Text, VStack } from '..';

/** One component on a card of its own. */
export function Section({ title, children }: PropsWithChildren<{ title: string }>) {
  return (
    <Card spacing="4" role="region" aria-label={title}>
      <VStack gap="4">
        <Text variant="title3/emphasized" accessibilityRole="header">
          {title}
        </Text>
        {children}
      </VStack>
    </Card>
  );
}

/** A state, or a row of them, under its name. */
export function Specimen({ name, children }: { name: string; children: ReactNode }) {
  return (
    <VStack gap="1.5">
      <Text variant="caption1" color="muted">
        {name}
      </Text>
      <HStack columnGap="5" rowGap="3" flexWrap="wrap" alignItems="center">
        {children}
      </HStack>
    </VStack>
  );
}
