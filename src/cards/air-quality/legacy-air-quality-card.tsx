import { ModuleImpression } from '@/analytics';
import { CONDITION_DETAIL_MODULE_NAMES } from '@/detail-sheets/condition-types';
import { type LevelColor, useLevelColor } from '@/detail-sheets/level-color';
import { GetAirQualityDocument } from '@/graphql/documents';
import type { AirQuality, AirQualityConditions } from '@/graphql/documents/air-quality';
import { hasText, useTranslation } from '@/i18n';
import { useLocationScreen, useLocationScreenWeatherQuery } from '@/pager/location-screen-context';
import { type ThemeTokens, useTheme } from '@packages/design-system';
import { AirQualityCardView } from './air-quality-card-view';
import { AirQualityMessage } from './air-quality-parts';
import { getAttributionText } from './attribution';

const AIR_QUALITY_LEVEL_COLORS = new Map<string | null, LevelColor>([
  ['EXCELLENT', ['green-10', 'green-9']],
  ['GOOD', ['green-8', 'green-12']],
  ['MODERATE', ['orange-8', 'orange-9']],
  ['LOW', ['red-8', 'red-10']],
  ['POOR', ['red-11', 'red-9']],
]);

/** A token's `type` names a colour group of the theme, its `alias` a colour in that group. */
function resolveColorToken(
  colors: ThemeTokens['colors'],
  token: AirQualityConditions['colorToken'],
): string | undefined {
  const group = Object.entries(colors).find(([name]) => name === token?.type)?.[1];
  return Object.entries(group ?? {}).find(([name]) => name === token?.alias)?.[1];
}

/** Air quality on the universal index, where 100 is the cleanest. */
export function LegacyAirQualityCard() {
  const { pageCoordinates } = useLocationScreen();
  const { data, error, refetch } = useLocationScreenWeatherQuery(GetAirQualityDocument);
  const airQuality = data?.zarvoWeatherData?.airQuality;
  if (!pageCoordinates || (!airQuality && !error)) return null;
  return (
    <ModuleImpression name={CONDITION_DETAIL_MODULE_NAMES.airQuality}>
      {airQuality ? (
        <UniversalReading {...airQuality} />
      ) : (
        <AirQualityMessage onRetry={() => void refetch()} />
      )}
    </ModuleImpression>
  );
}

function UniversalReading({ conditions, source }: AirQuality) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  const levelColor = useLevelColor();
  if (typeof conditions?.universalAqi?.value !== 'number') return <AirQualityMessage />;

  const { level, colorToken, descriptionText, localAqi } = conditions;
  const { value, valueText } = conditions.universalAqi;
  const titleKey = `forecast.airQuality.level.${level}` as const;
  const scoreTextColor = resolveColorToken(colors, colorToken) ?? colors.foreground.secondary;
  const accent = AIR_QUALITY_LEVEL_COLORS.get(level);
  return (
    <AirQualityCardView
      title={hasText(titleKey) ? t(titleKey) : t('forecast.airQuality.defaultTitle')}
      descriptionText={descriptionText}
      scoreText={t('forecast.airQuality.universalScoreOutOf100', { score: valueText || value })}
      scoreTextColor={scoreTextColor}
      localAqiText={
        localAqi?.valueText && localAqi.unitText
          ? t('forecast.airQuality.localAqiWithUnit', { value: localAqi.valueText, unit: localAqi.unitText })
          : undefined
      }
      attributionText={getAttributionText(source, t)}
      scorePercent={value}
      accentColor={accent ? levelColor(accent) : scoreTextColor}
    />
  );
}
