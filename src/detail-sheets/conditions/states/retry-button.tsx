/*
 * Renders the small retry button of a condition and names that condition in its hint, through a
 * translation key built from the `condition` value.
 */
import { useTranslation } from '@/i18n';
import { Button, type ButtonProps } from '@packages/design-system';
import type { ConditionDetailType } from '../../condition-types';

type RetryButtonProps = Pick<ButtonProps, 'startIcon' | 'alignSelf'> & {
  condition: ConditionDetailType;
  onRetry?: () => void;
};

/**
 * The spread comes before the fixed props, so size, variant, label and press handler win over it.
 * Without `onRetry`, a press does nothing.
 */
export function RetryButton({ condition, onRetry, ...buttonProps }: RetryButtonProps) {
  const { t } = useTranslation();
  return (
    <Button
      {...buttonProps}
      size="sm"
      variant="info"
      accessibilityLabel={t('forecast.retry')}
      accessibilityHint={t('conditions.details.retryAccessibilityHint', {
        condition: t(`conditions.details.types.${condition}`),
      })}
      onPress={() => onRetry?.()}
    >
      {t('forecast.retry')}
    </Button>
  );
}
