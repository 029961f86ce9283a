import type { ConditionDetailType } from '@/detail-sheets/condition-types';
import type { AssortedConditions } from '@/graphql/documents/conditions';
import type { Translate } from '@/i18n';
import { cleanConditionText } from '@/weather/card-texts';
import { type ColorRole, colorRole } from '../shared/color-role';

export type ConditionTileData = {
  type: ConditionDetailType;
  label: string;
  /** May hold a line break. */
  value: string;
  /** Follows the value after a bullet. */
  valueSuffix: string;
  description: string;
  icon: string;
  /** Filled for what is worth noticing. */
  isIconFilled: boolean;
  iconColor: ColorRole | 'sun';
};

type Reading = {
  displayText: string | null;
  headlineText: string | null;
  colorToken: { alias: string | null } | null;
};
type Particulars = Omit<Partial<ConditionTileData>, 'label'> &
  Pick<ConditionTileData, 'type' | 'icon' | 'isIconFilled'> & { label: string | null | undefined };

const uncomfortable: (string | null)[] = ['DRY', 'HUMID', 'VERY_HUMID'];
const strongSun: (string | null)[] = ['MODERATE', 'HIGH', 'VERY_HIGH', 'EXTREME'];

/** Nothing without a text to display. */
function tileOf(reading: Reading | null, particulars: Particulars): ConditionTileData[] {
  if (!reading?.displayText) return [];
  return [
    {
      value: reading.displayText,
      valueSuffix: '',
      description: reading.headlineText ?? '',
      iconColor: colorRole(reading.colorToken?.alias, 'secondary'),
      ...particulars,
      label: particulars.label ?? '',
    },
  ];
}

/** The tiles of the card, row by row. */
export function buildTileRows(conditions: AssortedConditions, t: Translate): ConditionTileData[][] {
  const { wind, humidity, dewPoint, uvIndex, visibility } = conditions;
  const dewPointText = dewPoint?.valueText && t('conditions.dewPoint', { value: dewPoint.valueText });
  const rows = [
    [
      ...tileOf(wind, {
        type: 'wind',
        label: wind?.categoryText || t('conditions.details.types.wind'),
        icon: wind?.iconName || 'Wind',
        isIconFilled: true,
      }),
      ...tileOf(humidity, {
        type: 'humidity',
        label: humidity?.comfortText,
        value: [humidity?.displayText, dewPointText].filter(Boolean).join('\n'),
        icon: 'LiquidDrop',
        isIconFilled: uncomfortable.includes(humidity?.comfort ?? null),
      }),
    ],
    [
      ...tileOf(uvIndex, {
        type: 'uvIndex',
        label: uvIndex?.indexText,
        icon: 'Sun',
        isIconFilled: strongSun.includes(uvIndex?.index ?? null),
        // The service's colour for this level means a warning, which moderate sun is not.
        ...(uvIndex?.index === 'MODERATE' && { iconColor: 'sun' }),
      }),
      ...tileOf(visibility, {
        type: 'visibility',
        label: visibility?.levelText,
        valueSuffix: visibility?.obstructionText?.trim() ?? '',
        icon: 'Eye',
        isIconFilled: visibility?.level === 'HIGH',
      }),
    ],
  ];
  return rows.filter((row) => row.length > 0);
}

/** A tile as one sentence. */
export function describeTile({ label, value, valueSuffix, description }: ConditionTileData): string {
  const reading = cleanConditionText([value, valueSuffix].filter(Boolean).join(' '));
  return [label, reading, description].filter(Boolean).join(', ');
}
