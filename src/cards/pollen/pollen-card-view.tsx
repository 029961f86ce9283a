import { useState } from 'react';
import { logTap } from '@/analytics';
import { CONDITION_DETAIL_MODULE_NAMES } from '@/detail-sheets/condition-types';
import { useTranslation } from '@/i18n';
import { Box, HStack, Icon, isLargeTextLayout, Text, useFontScale, VStack } from '@design-system';
import { ConditionDetailsTrigger, WeatherCard } from '../card-frame';
import { KindList } from './kind-list';
import { KindToggle } from './kind-toggle';
import { PlantList } from './plant-list';
import { PollenDonutChart } from './pollen-donut-chart';
import { POLLEN_KINDS, type PollenKind, type PollenTypeForecast, typeOfKind } from './pollen-kinds';

type PollenCardViewProps = {
  types: PollenTypeForecast[];
  /** Opens the details; absent while there are none. */
  onPress?: () => void;
};

/** A ring for each kind of pollen, and the plants of the chosen kind. In large text a list of the kinds does for both. */
export function PollenCardView({ types, onPress }: PollenCardViewProps) {
  const { t } = useTranslation();
  const { contentSizeCategory, fontScale } = useFontScale();
  const [selected, setSelected] = useState<PollenKind>('WEED');

  function tapKind(kind: PollenKind) {
    logTap({
      eventDescription: 'tab_tap',
      moduleName: CONDITION_DETAIL_MODULE_NAMES.pollen,
      linkElement: 'tab',
      linkText: kind.toLowerCase(),
      customParams: { zLinkPosition: POLLEN_KINDS.indexOf(kind) + 1 },
    });
    setSelected(kind);
  }

  return (
    <Box testID="pollen-card">
      <WeatherCard>
        <VStack gap="3">
          <ConditionDetailsTrigger conditionLabel={t('conditions.details.types.pollen')} onPress={onPress}>
            <HStack gap="1.5" alignItems="center">
              <Icon name="Pollen" size="sm" variant="fill" color="secondary" aria-hidden />
              <Text variant="label2/emphasized" color="secondary" accessibilityRole="header">
                {t('pollen.title')}
              </Text>
            </HStack>
          </ConditionDetailsTrigger>
          {isLargeTextLayout(contentSizeCategory, fontScale) ? (
            <KindList types={types} selected={selected} onTap={tapKind} />
          ) : (
            <>
              <HStack>
                {POLLEN_KINDS.map((kind) => (
                  <VStack key={kind} flex="1" alignItems="center" spacingVertical="1">
                    <PollenDonutChart
                      kind={kind}
                      type={typeOfKind(types, kind)}
                      isSelected={kind === selected}
                      onPress={() => tapKind(kind)}
                    />
                  </VStack>
                ))}
              </HStack>
              <KindToggle types={types} selected={selected} onTap={tapKind} onDrag={setSelected} />
            </>
          )}
          <PlantList key={selected} type={typeOfKind(types, selected)} onPress={onPress} />
        </VStack>
      </WeatherCard>
    </Box>
  );
}
