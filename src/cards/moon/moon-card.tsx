import { ModuleImpression } from '@/analytics';
import { CONDITION_DETAIL_MODULE_NAMES } from '@/detail-sheets/condition-types';
import { isSouthernHemisphere, MoonArtwork, resolveMoonArt } from '@/detail-sheets/moon-artwork';
import { useOpenConditionDetails } from '@/detail-sheets/open-condition-details';
import { useLocationScreen, useLocationScreenWeatherQuery } from '@/forecast/page-context';
import { GetMoonDocument } from '@/graphql/documents';
import { useTranslation } from '@/i18n';
import { HStack, Text, VStack } from '@design-system';
import { ConditionDetailsTrigger, WeatherCard } from '../card-frame';
import { SpokenView } from '../shared/spoken-view';

const MODULE_NAME = CONDITION_DETAIL_MODULE_NAMES.moon;

/** Today's moon as it looks from the page's place. */
export function MoonCard() {
  const { t } = useTranslation();
  const { pageCoordinates } = useLocationScreen();
  const { data, error } = useLocationScreenWeatherQuery(GetMoonDocument);
  const openDetails = useOpenConditionDetails(MODULE_NAME);
  const today = data?.zarvoWeatherData?.forecasts?.today;
  const moon = today?.dayTime ?? today?.nightTime;
  const art = resolveMoonArt(moon);
  if (error || !pageCoordinates || !moon?.moonPhaseText || !art) return null;

  const { moonPhaseText, moonMilestoneText } = moon;
  const conditionLabel = t('conditions.details.types.moon');
  const onPress = openDetails && (() => openDetails('moon'));
  const facts = [
    { label: t('moon.moonrise'), value: moon.moonRiseTimeText },
    { label: t('moon.moonset'), value: moon.moonSetTimeText },
    { label: t('moon.illumination'), value: moon.moonIlluminationText },
  ];
  return (
    <ModuleImpression name={MODULE_NAME}>
      <WeatherCard onPress={onPress}>
        <HStack gap="2.5" alignItems="center" justifyContent="space-between">
          <VStack gap="1.5" flex="1">
            <ConditionDetailsTrigger
              conditionLabel={conditionLabel}
              contentAccessibilityLabel={[conditionLabel, moonPhaseText, moonMilestoneText]
                .filter(Boolean)
                .join(', ')}
              onPress={onPress}
            >
              <VStack>
                <Text variant="label2/emphasized" accessibilityRole="header">
                  {moonPhaseText}
                </Text>
                {moonMilestoneText && <Text variant="label2">{moonMilestoneText}</Text>}
              </VStack>
            </ConditionDetailsTrigger>
            <HStack flexWrap="wrap" columnGap="4" rowGap="1.5">
              {facts.map(({ label, value }) => value && <Fact key={label} label={label} value={value} />)}
            </HStack>
          </VStack>
          <MoonArtwork
            art={art}
            size={92}
            southernHemisphere={isSouthernHemisphere(pageCoordinates.latitude)}
          />
        </HStack>
      </WeatherCard>
    </ModuleImpression>
  );
}

function Fact({ label, value }: { label: string; value: string }) {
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
