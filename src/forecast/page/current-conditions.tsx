import { View } from 'react-native';
import { useIsServiceOut } from '@/core/outage';
import { GetCurrentConditionsDocument } from '@/graphql/documents';
import { useTranslation } from '@/i18n';
import { useLocationScreenWeatherQuery } from '@/pager/location-screen-context';
import {
  Box,
  createStyles,
  DEFAULT_MAX_FONT_SCALE,
  HStack,
  PinnedMulticolorIcon,
  SkeletonBone,
  SkeletonGroup,
  Text,
  textShadow,
  VStack,
} from '@packages/design-system';
import { typography } from '@packages/design-system/theme/typography';

/** The temperature, the gaps and the padding, which do not grow with the font scale. */
const FIXED_HEIGHT = 72;

type CurrentConditionsOverlayProps = {
  /** The texts grow with the font scale only as far as they fit, but never shrink. */
  maxHeight: number;
};

export function CurrentConditionsOverlay({ maxHeight }: CurrentConditionsOverlayProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const isOut = useIsServiceOut();
  const { data } = useLocationScreenWeatherQuery(GetCurrentConditionsDocument);

  if (isOut || !data) return <CurrentConditionsOverlaySkeleton />;
  const conditions = data.zarvoWeatherData?.conditions;
  if (!conditions) return null;

  const { conditionIconName, conditionText, temperature, feelsLike } = conditions;
  const fittingScale = (maxHeight - FIXED_HEIGHT) / (2 * typography.label2.lineHeight);
  const maxFontScale = Math.max(1, Math.min(fittingScale, DEFAULT_MAX_FONT_SCALE));
  return (
    <VStack spacingHorizontal="5" spacingBottom="1.5" gap="0.5">
      <HStack gap="1" alignItems="center">
        <Box style={styles.iconShadow}>
          <PinnedMulticolorIcon name={conditionIconName} scheme="dark" size={24} />
        </Box>
        <Text
          variant="label2"
          color="always/white"
          flexShrink="1"
          numberOfLines={2}
          maxFontSizeMultiplier={maxFontScale}
          style={styles.textShadow}
        >
          {conditionText}
        </Text>
      </HStack>
      {temperature?.valueText && (
        <Text color="always/white" maxFontSizeMultiplier={1} style={[styles.textShadow, styles.temperature]}>
          {t('common.temperatureValue', { value: temperature.valueText })}
        </Text>
      )}
      {feelsLike?.valueText && (
        <Text
          variant="label2"
          color="always/white"
          maxFontSizeMultiplier={maxFontScale}
          style={styles.textShadow}
        >
          {t('currentConditions.feelsLike', { value: feelsLike.valueText })}
        </Text>
      )}
    </VStack>
  );
}

export function CurrentConditionsOverlaySkeleton() {
  const styles = useStyles();
  return (
    <SkeletonGroup>
      <View testID="current-conditions-skeleton">
        <VStack spacingHorizontal="5" gap="0.5">
          <HStack gap="1" alignItems="center">
            <SkeletonBone width={24} height={24} borderRadius={12} />
            <SkeletonBone width={120} height={16} />
          </HStack>
          <SkeletonBone width={100} height={64} style={styles.temperatureBone} />
        </VStack>
      </View>
    </SkeletonGroup>
  );
}

const useStyles = createStyles((theme) => ({
  iconShadow: { filter: 'drop-shadow(0px 2px 4px rgba(0, 0, 0, 0.6))' },
  textShadow: { ...textShadow('rgba(0, 0, 0, 0.6)', 2, 12) },
  temperature: {
    fontFamily: theme.font['sans-alt'],
    fontSize: 64,
    lineHeight: 72,
    letterSpacing: theme.typography.display1.letterSpacing,
    // The line height leaves empty space below the digits.
    marginBottom: -10,
  },
  temperatureBone: { marginTop: 6, marginBottom: 4 },
}));
