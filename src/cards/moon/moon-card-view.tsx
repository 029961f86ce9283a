import { type MoonArt, MoonArtwork } from '@/detail-sheets/moon-artwork';
import type { TodaysMoon } from '@/graphql/documents/moon';
import { useTranslation } from '@/i18n';
import { HStack, SpokenView, Text, VStack } from '@packages/design-system';
import { WeatherCard } from '../card-frame';

type MoonCardViewProps = {
  moon: TodaysMoon;
  art: MoonArt;
  isSouthernHemisphere?: boolean;
  /** Absent while condition details are disabled. */
  onPress?: () => void;
};

export function MoonCardView({ moon, art, isSouthernHemisphere = false, onPress }: MoonCardViewProps) {
  const { t } = useTranslation();
  const { moonPhaseText, moonMilestoneText } = moon;
  const conditionLabel = t('conditions.details.types.moon');
  const items = [
    { label: t('moon.moonrise'), value: moon.moonRiseTimeText },
    { label: t('moon.moonset'), value: moon.moonSetTimeText },
    { label: t('moon.illumination'), value: moon.moonIlluminationText },
  ].filter(({ value }) => value);
  const trigger = {
    conditionLabel,
    contentAccessibilityLabel: [conditionLabel, moonPhaseText, moonMilestoneText].filter(Boolean).join(', '),
    children: (
      <VStack>
        <Text variant="label2/emphasized" accessibilityRole="header">
          {moonPhaseText}
        </Text>
        {moonMilestoneText && <Text variant="label2">{moonMilestoneText}</Text>}
      </VStack>
    ),
  };
  return (
    <WeatherCard onPress={onPress} trigger={trigger}>
      {(heading) => (
        <HStack gap="2.5" alignItems="center" justifyContent="space-between">
          <VStack gap="1.5" flex="1">
            {heading}
            {items.length > 0 && (
              <HStack flexWrap="wrap" columnGap="4" rowGap="1.5">
                {items.map(({ label, value }) => (
                  <DataItem key={label} label={label} value={value!} />
                ))}
              </HStack>
            )}
          </VStack>
          <MoonArtwork art={art} size={92} southernHemisphere={isSouthernHemisphere} />
        </HStack>
      )}
    </WeatherCard>
  );
}

function DataItem({ label, value }: { label: string; value: string }) {
  const { t } = useTranslation();
  return (
    <SpokenView accessibilityLabel={t('moon.detailAccessibilityLabel', { label, value })}>
      <Text variant="caption1" color="secondary">
        {label}
      </Text>
      <Text variant="label3">{value}</Text>
    </SpokenView>
  );
}
