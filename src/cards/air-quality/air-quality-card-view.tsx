import { I18nManager, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { createStyles, HStack, SpokenView, Text, VStack } from '@packages/design-system';
import { AirQualityFrame } from './air-quality-parts';

type AirQualityCardViewProps = {
  title: string;
  descriptionText?: string | null;
  scoreText: string;
  /** Defaults to `accentColor`. */
  scoreTextColor?: string;
  localAqiText?: string;
  attributionText?: string;
  scorePercent: number;
  accentColor: string;
  onPress?: () => void;
};

export function AirQualityCardView({
  scoreText,
  scoreTextColor,
  localAqiText,
  scorePercent,
  accentColor,
  ...frame
}: AirQualityCardViewProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const scoreLabel = t('forecast.airQuality.scoreAccessibilityLabel', { score: scoreText });
  return (
    <AirQualityFrame {...frame} attributionVariant="caption1">
      <SpokenView accessibilityLabel={[scoreLabel, localAqiText].filter(Boolean).join(', ')}>
        <VStack gap="2">
          <View style={styles.track}>
            <View style={[styles.bar, { width: `${scorePercent}%`, backgroundColor: accentColor }]} />
          </View>
          <HStack gap="2" alignItems="center" justifyContent="space-between">
            <Text variant="label3" dangerouslySetColor={scoreTextColor ?? accentColor}>
              {scoreText}
            </Text>
            {localAqiText && (
              <Text
                variant="label3"
                color="tertiary"
                flexShrink="1"
                textAlign={I18nManager.isRTL ? 'left' : 'right'}
              >
                {localAqiText}
              </Text>
            )}
          </HStack>
        </VStack>
      </SpokenView>
    </AirQualityFrame>
  );
}

const useStyles = createStyles((theme) => ({
  track: {
    height: 6,
    borderRadius: 3,
    overflow: 'hidden',
    backgroundColor: theme.colors.background['elevation-0'],
  },
  bar: { height: '100%', borderRadius: 3 },
}));
