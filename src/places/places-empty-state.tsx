import { useTranslation } from '@/i18n';
import { Text, VStack } from '@packages/design-system';

export function PlacesEmptyState() {
  const { t } = useTranslation();
  return (
    <VStack gap="0.5" alignItems="center" spacingHorizontal="4">
      <Text variant="headline1/emphasized" textAlign="center">
        {t('places.emptyTitle')}
      </Text>
      <Text variant="label2" textAlign="center">
        {t('places.emptySubtitle')}
      </Text>
    </VStack>
  );
}
