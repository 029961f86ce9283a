/*
 * Takes the place of a condition's content after a failure, with a title naming the condition, an
 * explanation and a retry button.
 */
import { useOutageState } from '@/core/outage';
import { useTranslation } from '@/i18n';
import { Card, Text, VStack } from '@packages/design-system';
import type { ConditionDetailType } from '../../condition-types';
import { RetryButton } from './retry-button';

export type ConditionChartErrorCardProps = {
  condition: ConditionDetailType;
  /**
   * Set by the caller, so that the card can match the height of the content it replaces.
   */
  minHeight: number;
  /**
   * Handed to the button unchanged, also when it is undefined.
   */
  onRetry?: () => void;
};

export function ConditionChartErrorCard({ condition, minHeight, onRetry }: ConditionChartErrorCardProps) {
  const { t } = useTranslation();
  // Being offline changes only the explanation. Title and button stay the same.
  const isOffline = useOutageState() === 'no-internet';
  return (
    <Card spacing="3" minHeight={minHeight} justifyContent="center">
      <VStack gap="2.5" alignItems="center">
        <Text variant="label2/emphasized" textAlign="center" accessibilityRole="header">
          {t('conditions.details.errorTitle', { condition: t(`conditions.details.types.${condition}`) })}
        </Text>
        <Text variant="label2" color="secondary" textAlign="center">
          {t(isOffline ? 'outage.noInternet' : 'conditions.details.errorSubtitle')}
        </Text>
        <RetryButton condition={condition} startIcon="Refresh" alignSelf="center" onRetry={onRetry} />
      </VStack>
    </Card>
  );
}
