import { useTranslation } from '@/i18n';
import { isLargeTextLayout, Pressable, Text, useFontScale, VStack } from '@design-system';
import { PlaceWeatherIcon } from '../place-weather-icon';
import type { LocationSearchResult } from './search-results';

type SuggestionRowProps = { place: LocationSearchResult; onPress: () => void };

/** A place that the search has found. */
export function SuggestionRow({ place, onPress }: SuggestionRowProps) {
  const { name, contextLabel, conditions } = place;
  const { t } = useTranslation();
  const { fontScale, contentSizeCategory } = useFontScale();
  const numberOfLines = isLargeTextLayout(contentSizeCategory, fontScale) ? 2 : 1;
  return (
    <Pressable
      onPress={onPress}
      flexDirection="row"
      alignItems="center"
      columnGap="1.5"
      minHeight={64}
      spacingHorizontal="4"
      spacingVertical="2"
      accessibilityRole="button"
      accessibilityLabel={t('places.suggestionRowAccessibilityLabel', { city: name, region: contextLabel })}
      accessibilityHint={t('places.suggestionRowAccessibilityHint')}
    >
      {conditions?.conditionIconName && <PlaceWeatherIcon name={conditions.conditionIconName} />}
      <VStack flex="1">
        <Text variant="label2" numberOfLines={numberOfLines}>
          {name}
        </Text>
        <Text variant="label2" color="secondary" numberOfLines={numberOfLines}>
          {contextLabel}
        </Text>
      </VStack>
      {conditions?.temperatureText && <Text variant="label2">{conditions.temperatureText}</Text>}
    </Pressable>
  );
}
