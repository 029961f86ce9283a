import type { ReactNode } from 'react';
import { Card, Pressable } from '@packages/design-system';
import { ConditionDetailsTrigger, type ConditionDetailsTriggerProps } from './condition-details-trigger';

type PlainCard = { onPress?: undefined; trigger?: undefined; children?: ReactNode };

/** Makes the whole card a touch target. It is no accessibility element, so it needs a part that is. */
type PressableCard = {
  /** Absent while condition details are disabled. */
  onPress: (() => void) | undefined;
  /** The card's heading, which screen readers and keyboards press. `children` places it. */
  trigger: Omit<ConditionDetailsTriggerProps, 'onPress'>;
  children: (heading: ReactNode) => ReactNode;
};

const cardRadius = { borderRadius: 16 };

export function WeatherCard({ onPress, trigger, children }: PlainCard | PressableCard) {
  const content = trigger ? children(<ConditionDetailsTrigger {...trigger} onPress={onPress} />) : children;
  if (!onPress) return <Card spacing="3">{content}</Card>;
  return (
    <Pressable accessible={false} tabIndex={-1} width="100%" style={cardRadius} onPress={onPress}>
      <Card accessible={false} spacing="3">
        {content}
      </Card>
    </Pressable>
  );
}
