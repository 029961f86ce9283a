import { useTranslation } from '@/i18n';
import { Pressable, Text, useIsLargeTextLayout, VStack } from '@packages/design-system';
import { PlaceWeatherIcon } from '../place-weather-icon';
import type { LocationSearchResult } from './search-results';

type SuggestionRowProps = { result: LocationSearchResult; onPress: (result: LocationSearchResult) => void };

export function SuggestionRow({ result, onPress }: SuggestionRowProps) {
  const { name, contextLabel, conditions } = result;
  const { t } = useTranslation();
  const numberOfLines = useIsLargeTextLayout() ? undefined : 1;
  return (
    <Pressable
      onPress={() => onPress(result)}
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
