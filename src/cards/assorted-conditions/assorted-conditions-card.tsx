import { ModuleImpression } from '@/analytics';
import { CONDITION_DETAIL_MODULE_NAMES, type ConditionDetailType } from '@/detail-sheets/condition-types';
import { useOpenConditionDetails } from '@/detail-sheets/open-condition-details';
import { GetAssortedConditionsDocument } from '@/graphql/documents';
import { useTranslation } from '@/i18n';
import { useLocationScreen, useLocationScreenWeatherQuery } from '@/pager/location-screen-context';
import { HStack, VStack } from '@design-system';
import { ConditionTile } from './condition-tile';
import { buildTileRows, type ConditionTileData } from './condition-tiles';

const MODULE_NAME = CONDITION_DETAIL_MODULE_NAMES.assortedConditions;

/** Wind, humidity, sun and sight at this moment. */
export function AssortedConditionsCard() {
  const { t } = useTranslation();
  const { pageCoordinates } = useLocationScreen();
  const { data, error, loading } = useLocationScreenWeatherQuery(GetAssortedConditionsDocument);
  const openDetails = useOpenConditionDetails(MODULE_NAME);
  const conditions = data?.zarvoWeatherData?.conditions;
  if (loading || error || !pageCoordinates || !conditions) return null;
  const rows = buildTileRows(conditions, t);
  if (rows.length === 0) return null;
  return (
    <ModuleImpression name={MODULE_NAME}>
      <AssortedConditionsCardView rows={rows} onConditionPress={openDetails} />
    </ModuleImpression>
  );
}

type AssortedConditionsCardViewProps = {
  rows: ConditionTileData[][];
  /** Opens the details of a condition; absent while there are none. */
  onConditionPress?: (condition: ConditionDetailType) => void;
};

const AssortedConditionsCardView = ({ rows, onConditionPress }: AssortedConditionsCardViewProps) => (
  <VStack gap="2.5">
    {rows.map((row) => (
      <HStack key={row[0]!.type} gap="2.5" flexWrap="wrap">
        {row.map((tile) => (
          <ConditionTile
            key={tile.type}
            tile={tile}
            onPress={onConditionPress && (() => onConditionPress(tile.type))}
          />
        ))}
      </HStack>
    ))}
  </VStack>
);
