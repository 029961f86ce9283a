import { ModuleImpression } from '@/analytics';
import { CONDITION_DETAIL_MODULE_NAMES, type ConditionDetailType } from '@/detail-sheets/condition-types';
import { useOpenConditionDetails } from '@/detail-sheets/open-condition-details';
import { GetAssortedConditionsDocument } from '@/graphql/documents';
import type { AssortedConditions } from '@/graphql/documents/conditions';
import { useTranslation } from '@/i18n';
import { useLocationScreen, useLocationScreenWeatherQuery } from '@/pager/location-screen-context';
import { HStack, useTheme, VStack } from '@packages/design-system';
import { ConditionTile } from './condition-tile';
import { buildTileRows } from './condition-tiles';

const MODULE_NAME = CONDITION_DETAIL_MODULE_NAMES.assortedConditions;

/** Current wind, humidity, UV index and visibility. */
export function AssortedConditionsCard() {
  const { pageCoordinates } = useLocationScreen();
  const { data } = useLocationScreenWeatherQuery(GetAssortedConditionsDocument);
  const openDetails = useOpenConditionDetails(MODULE_NAME);
  const conditions = data?.zarvoWeatherData?.conditions;
  if (!pageCoordinates || !conditions) return null;
  return (
    <ModuleImpression name={MODULE_NAME}>
      <AssortedConditionsCardView {...conditions} onConditionPress={openDetails} />
    </ModuleImpression>
  );
}

type AssortedConditionsCardViewProps = AssortedConditions & {
  onConditionPress?: (condition: ConditionDetailType) => void;
};

function AssortedConditionsCardView({ onConditionPress, ...conditions }: AssortedConditionsCardViewProps) {
  const { t } = useTranslation();
  const { spectrum } = useTheme().colors;
  return (
    <VStack gap="2.5">
      {buildTileRows(conditions, t, spectrum['yellow-9']).map((row) => (
        <HStack key={row[0]!.type} gap="2.5" flexWrap="wrap">
          {row.map(({ type, ...content }) => (
            <ConditionTile
              key={type}
              {...content}
              detailLabel={t(`conditions.details.types.${type}`)}
              onPress={onConditionPress && (() => onConditionPress(type))}
            />
          ))}
        </HStack>
      ))}
    </VStack>
  );
}
