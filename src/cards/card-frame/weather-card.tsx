import type { PropsWithChildren } from 'react';
import { Card, Pressable } from '@design-system';

type WeatherCardProps = PropsWithChildren<{
  /** Makes the whole card a touch target. Screen readers still reach its elements one by one. */
  onPress?: () => void;
}>;

const cardRadius = { borderRadius: 16 };

export function WeatherCard({ onPress, children }: WeatherCardProps) {
  if (!onPress) return <Card spacing="3">{children}</Card>;
  return (
    <Pressable accessible={false} tabIndex={-1} width="100%" style={cardRadius} onPress={onPress}>
      <Card accessible={false} spacing="3">
        {children}
      </Card>
    </Pressable>
  );
}
