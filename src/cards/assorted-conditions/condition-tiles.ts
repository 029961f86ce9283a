import type { ConditionDetailType } from '@/detail-sheets/condition-types';
import type { AssortedConditions } from '@/graphql/documents/conditions';
import type { Translate } from '@/i18n';
import { cleanConditionText } from '@/weather/card-texts';
import { type ColorRole, colorRole } from '../shared/color-role';

export type TileContent = {
  label: string;
  /** May contain a line break. */
  value: string;
  /** Follows the value after a bullet. */
  valueSuffix?: string;
  description?: string;
  icon: string;
  iconVariant: 'fill' | 'outline';
  iconColor?: ColorRole;
  /** Overrides `iconColor`. */
  dangerouslySetIconColor?: string;
};

type Tile = TileContent & { type: ConditionDetailType };

type Reading = {
  displayText: string | null;
  headlineText: string | null;
  colorToken: { alias: string | null } | null;
};
type TileFields = Omit<Tile, 'label' | 'value'> & { label: string | null | undefined; value?: string };

const uncomfortable: (string | null)[] = ['DRY', 'HUMID', 'VERY_HUMID'];
const strongSun: (string | null)[] = ['MODERATE', 'HIGH', 'VERY_HIGH', 'EXTREME'];

/** A filled icon marks a reading worth noticing. */
const filledIf = (isNotable: boolean) => (isNotable ? 'fill' : 'outline');

/** No tile without a `displayText`. */
function tileOf(reading: Reading | null, fields: TileFields): Tile[] {
  if (!reading?.displayText) return [];
  return [
    {
      value: reading.displayText,
      description: reading.headlineText ?? '',
      iconColor: colorRole(reading.colorToken?.alias, 'secondary'),
      ...fields,
      label: fields.label ?? '',
    },
  ];
}

export function buildTileRows(
  conditions: AssortedConditions,
  t: Translate,
  moderateUvColor: string,
): Tile[][] {
  const { wind, humidity, dewPoint, uvIndex, visibility } = conditions;
  const dewPointText = dewPoint?.valueText && t('conditions.dewPoint', { value: dewPoint.valueText });
  const rows = [
    [
      ...tileOf(wind, {
        type: 'wind',
        label: wind?.categoryText || t('conditions.details.types.wind'),
        icon: wind?.iconName || 'Wind',
        iconVariant: 'fill',
      }),
      ...tileOf(humidity, {
        type: 'humidity',
        label: humidity?.comfortText,
        value: [humidity?.displayText, dewPointText].filter(Boolean).join('\n'),
        icon: 'LiquidDrop',
        iconVariant: filledIf(uncomfortable.includes(humidity?.comfort ?? null)),
      }),
    ],
    [
      ...tileOf(uvIndex, {
        type: 'uvIndex',
        label: uvIndex?.indexText,
        icon: 'Sun',
        iconVariant: filledIf(strongSun.includes(uvIndex?.index ?? null)),
        // The service's colour for this level means a warning, which moderate sun is not.
        ...(uvIndex?.index === 'MODERATE' && { dangerouslySetIconColor: moderateUvColor }),
      }),
      ...tileOf(visibility, {
        type: 'visibility',
        label: visibility?.levelText,
        valueSuffix: visibility?.obstructionText?.trim() ?? '',
        icon: 'Eye',
        iconVariant: filledIf(visibility?.level === 'HIGH'),
      }),
    ],
  ];
  return rows.filter((row) => row.length > 0);
}

/** A tile's accessibility label. */
export function describeTile({ label, value, valueSuffix, description }: TileContent): string {
  const reading = cleanConditionText([value, valueSuffix].filter(Boolean).join(' '));
  return [label, reading, description].filter(Boolean).join(', ');
}
