import type { PropsWithChildren } from 'react';
import { useTranslation } from '@/i18n';
import { Pressable } from '@design-system';

type ConditionDetailsTriggerProps = PropsWithChildren<{
  /** The name of the condition, as the hint says it. */
  conditionLabel: string;
  /** What a screen reader says instead of the name alone. */
  contentAccessibilityLabel?: string;
  /** Opens the details; absent while there are none. */
  onPress?: () => void;
}>;

/** The header of a card, as the button that opens the details of its condition. */
export function ConditionDetailsTrigger({
  conditionLabel,
  contentAccessibilityLabel = conditionLabel,
  onPress,
  children,
}: ConditionDetailsTriggerProps) {
  const { t } = useTranslation();
  if (!onPress) return children;
  return (
    <Pressable
      onPress={onPress}
      accessibilityRole="button"
      accessibilityLabel={contentAccessibilityLabel}
      accessibilityHint={t('conditions.details.openAccessibilityHint', { condition: conditionLabel })}
    >
      {children}
    </Pressable>
  );
}
