import { useState } from 'react';
import { logTap } from '@/analytics';
import { CONDITION_DETAIL_MODULE_NAMES } from '@/detail-sheets/condition-types';
import type { PollenTypeForecast } from '@/graphql/documents/pollen';
import { useTranslation } from '@/i18n';
import { POLLEN_KINDS, type PollenKind, typeOfKind } from '@/weather/pollen-kinds';
import { Box, HStack, VStack } from '@packages/design-system';
import { CardTitle, ConditionDetailsTrigger, WeatherCard } from '../card-frame';
import { KindList } from './kind-list';
import { KindToggle } from './kind-toggle';
import { PlantList } from './plant-list';
import { PollenDonutChart } from './pollen-donut-chart';
import { usePollenStackedLayout } from './use-pollen-stacked-layout';

type PollenCardViewProps = {
  pollenTypes: PollenTypeForecast[];
  /** Absent while condition details are disabled. */
  onPress?: () => void;
};

/** A ring and a tab per kind, and the selected kind's plants. Large text gets stacked tabs and no rings. */
export function PollenCardView({ pollenTypes, onPress }: PollenCardViewProps) {
  const { t } = useTranslation();
  const isStacked = usePollenStackedLayout();
  const [selectedKind, setSelectedKind] = useState<PollenKind>('WEED');

  function tapKind(kind: PollenKind) {
    logTap({
      eventDescription: 'tab_tap',
      moduleName: CONDITION_DETAIL_MODULE_NAMES.pollen,
      linkElement: 'tab',
      linkText: kind.toLowerCase(),
      customParams: { zLinkPosition: POLLEN_KINDS.indexOf(kind) + 1 },
    });
    setSelectedKind(kind);
  }
  const tabs = { pollenTypes, selectedKind, onTap: tapKind };

  return (
    <Box testID="pollen-card">
      <WeatherCard>
        <VStack gap="3">
          <ConditionDetailsTrigger conditionLabel={t('conditions.details.types.pollen')} onPress={onPress}>
            <CardTitle iconName="Pollen">{t('pollen.title')}</CardTitle>
          </ConditionDetailsTrigger>
          {isStacked ? (
            <KindList {...tabs} />
          ) : (
            <>
              <HStack>
                {POLLEN_KINDS.map((kind) => (
                  <VStack key={kind} flex="1" alignItems="center" spacingVertical="1">
                    <PollenDonutChart
                      kind={kind}
                      pollenInfo={typeOfKind(pollenTypes, kind)}
                      isSelected={kind === selectedKind}
                      onPress={() => tapKind(kind)}
                    />
                  </VStack>
                ))}
              </HStack>
              <KindToggle {...tabs} onDrag={setSelectedKind} />
            </>
          )}
          <PlantList
            key={selectedKind}
            pollenInfo={typeOfKind(pollenTypes, selectedKind)}
            onPress={onPress}
          />
        </VStack>
      </WeatherCard>
    </Box>
  );
}
