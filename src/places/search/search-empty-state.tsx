import { useTranslation } from '@/i18n';
import { HStack, Text, VStack } from '@packages/design-system';
import { PlaceWeatherIcon } from '../place-weather-icon';
import type { SearchErrorKind } from './search-results';

/** Shown for no results and for failures. A rejected query is presented as no results. */
export function SearchEmptyState({ errorKind }: { errorKind?: SearchErrorKind }) {
  const { t } = useTranslation();
  const hasFailed = errorKind === 'other';
  return (
    <HStack gap="1.5" alignItems="center" minHeight={64} spacingHorizontal="4" spacingVertical="2">
      <PlaceWeatherIcon name="IntermittentCloudsNight" />
      <VStack flex="1">
        <Text variant="label2">{t(hasFailed ? 'places.searchErrorTitle' : 'places.noResultsTitle')}</Text>
        <Text variant="label2" color="secondary">
          {t(hasFailed ? 'places.searchErrorSubtitle' : 'places.noResultsSubtitle')}
        </Text>
      </VStack>
    </HStack>
  );
}
