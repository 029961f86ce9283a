import { I18nManager, View } from 'react-native';
import { StyleSheet } from 'react-native-unistyles';
import { ModuleImpression } from '@/analytics';
import { CONDITION_DETAIL_MODULE_NAMES } from '@/detail-sheets/condition-types';
import { type LevelColor, useLevelColor } from '@/detail-sheets/level-color';
import { GetAirQualityDocument } from '@/graphql/documents';
import type { AirQuality, AirQualityConditions } from '@/graphql/documents/air-quality';
import { hasText, useTranslation } from '@/i18n';
import { useLocationScreen, useLocationScreenWeatherQuery } from '@/pager/location-screen-context';
import { HStack, SpokenView, Text, type ThemeTokens, useThemeRuntime, VStack } from '@design-system';
import { WeatherCard } from '../card-frame';
import { AirQualityHeader, AirQualityMessage, AirQualitySource } from './air-quality-parts';

const AIR_QUALITY_LEVEL_COLORS = new Map<string | null, LevelColor>([
  ['EXCELLENT', ['green-10', 'green-9']],
  ['GOOD', ['green-8', 'green-12']],
  ['MODERATE', ['orange-8', 'orange-9']],
  ['LOW', ['red-8', 'red-10']],
  ['POOR', ['red-11', 'red-9']],
]);

/** The colour that the service names by a group of the theme and a name in it. */
function namedColor(
  colors: ThemeTokens['colors'],
  token: AirQualityConditions['colorToken'],
): string | undefined {
  const group = Object.entries(colors).find(([name]) => name === token?.type)?.[1];
  return Object.entries(group ?? {}).find(([name]) => name === token?.alias)?.[1];
}

/** The air on a scale for the whole world, on which 100 is the cleanest. */
export function LegacyAirQualityCard() {
  const { pageCoordinates } = useLocationScreen();
  const { data, error, loading, refetch } = useLocationScreenWeatherQuery(GetAirQualityDocument);
  const airQuality = data?.zarvoWeatherData?.airQuality;
  if (loading || !pageCoordinates || (!airQuality && !error)) return null;
  return (
    <ModuleImpression name={CONDITION_DETAIL_MODULE_NAMES.airQuality}>
      {airQuality ? (
        <AirQualityCardView {...airQuality} />
      ) : (
        <AirQualityMessage onRetry={() => void refetch()} />
      )}
    </ModuleImpression>
  );
}

function AirQualityCardView({ conditions, source }: AirQuality) {
  const { t } = useTranslation();
  if (!conditions || typeof conditions.universalAqi?.value !== 'number') return <AirQualityMessage />;
  const titleKey = `forecast.airQuality.level.${conditions.level}` as const;
  const title = hasText(titleKey) ? t(titleKey) : t('forecast.airQuality.defaultTitle');
  return (
    <WeatherCard>
      <VStack gap="4">
        <AirQualityHeader title={title} descriptionText={conditions.descriptionText ?? ''} />
        <Score conditions={conditions} percent={conditions.universalAqi.value} />
        <AirQualitySource partner={source?.partnerText} variant="caption1" />
      </VStack>
    </WeatherCard>
  );
}

function Score({ conditions, percent }: { conditions: AirQualityConditions; percent: number }) {
  const { t } = useTranslation();
  const { theme } = useThemeRuntime();
  const levelColor = useLevelColor();
  const { level, colorToken, universalAqi, localAqi } = conditions;
  const scoreColor = namedColor(theme.colors, colorToken) ?? theme.colors.foreground.secondary;
  const barColor = AIR_QUALITY_LEVEL_COLORS.get(level);
  const score = t('forecast.airQuality.universalScoreOutOf100', {
    score: universalAqi?.valueText || percent,
  });
  const localScore =
    localAqi?.valueText && localAqi.unitText
      ? t('forecast.airQuality.localAqiWithUnit', { value: localAqi.valueText, unit: localAqi.unitText })
      : '';
  const spokenScore = t('forecast.airQuality.scoreAccessibilityLabel', { score });
  return (
    <SpokenView accessibilityLabel={[spokenScore, localScore].filter(Boolean).join(', ')}>
      <VStack gap="2">
        <View style={styles.track}>
          <View style={styles.bar(percent, barColor ? levelColor(barColor) : scoreColor)} />
        </View>
        <HStack gap="2" alignItems="center" justifyContent="space-between">
          <Text variant="label3" dangerouslySetColor={scoreColor}>
            {score}
          </Text>
          <Text
            variant="label3"
            color="tertiary"
            flexShrink="1"
            textAlign={I18nManager.isRTL ? 'left' : 'right'}
          >
            {localScore}
          </Text>
        </HStack>
      </VStack>
    </SpokenView>
  );
}

const styles = StyleSheet.create((theme) => ({
  track: {
    height: 6,
    borderRadius: 3,
    overflow: 'hidden',
    backgroundColor: theme.colors.background['elevation-0'],
  },
  bar: (percent: number, backgroundColor: string) => ({
    width: `${percent}%`,
    height: '100%',
    borderRadius: 3,
    backgroundColor,
  }),
}));
