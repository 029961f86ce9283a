import type { PropsWithChildren } from 'react';
import { useTranslation } from '@/i18n';
import { Pressable } from '@packages/design-system';

export type ConditionDetailsTriggerProps = PropsWithChildren<{
  /** The condition's name, for the accessibility hint. */
  conditionLabel: string;
  /** Defaults to `conditionLabel`. */
  contentAccessibilityLabel?: string;
  /** Absent while condition details are disabled: the children then render unwrapped. */
  onPress?: () => void;
}>;

/** Makes a card's header the accessible button that opens the condition details. */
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
