/*
 * Draws the unit systems as a radio group and supplies the texts for it. `getUnitOptions`
 * translates the table into options, and the section renders one row per option in that order,
 * marking the one equal to `selectedUnitSystem`. A press reports the system to `onSelect`; the
 * caller decides when it is applied.
 */
import type { UnitSystem } from '@/core/units';
import type { Translate } from '@/i18n';
import { MenuListSection } from './menu-list';
import { PreferenceRadioGroup, PreferenceRadioRow } from './preference-radio-row';

type UnitOption = {
  unitSystem: UnitSystem;
  label: string;
  descriptor: string;
  accessibilityLabel: string;
  accessibilityHint: string;
};

/**
 * The table order is the order on screen. `UK_HYBRID` leads to keys such as
 * `preferences.units.ukHybridLabel`.
 */
const unitTextPrefixes = [
  ['IMPERIAL', 'preferences.units.imperial'],
  ['METRIC', 'preferences.units.metric'],
  ['UK_HYBRID', 'preferences.units.ukHybrid'],
] as const;

export const getUnitOptions = (t: Translate): UnitOption[] =>
  unitTextPrefixes.map(([unitSystem, prefix]) => ({
    unitSystem,
    label: t(`${prefix}Label`),
    descriptor: t(`${prefix}Descriptor`),
    accessibilityLabel: t(`${prefix}Label`),
    accessibilityHint: t(`${prefix}Hint`),
  }));

type UnitsPreferenceSectionProps = {
  sectionLabel: string;
  options: UnitOption[];
  selectedUnitSystem: UnitSystem;
  onSelect: (unitSystem: UnitSystem) => void;
  disabled?: boolean;
};

/**
 * `sectionLabel` is both the label of the section and the spoken name of the group.
 */
export function UnitsPreferenceSection({
  sectionLabel,
  options,
  selectedUnitSystem,
  onSelect,
  disabled = false,
}: UnitsPreferenceSectionProps) {
  return (
    <MenuListSection label={sectionLabel}>
      <PreferenceRadioGroup label={sectionLabel}>
        {options.map(({ unitSystem, ...texts }) => (
          <PreferenceRadioRow
            key={unitSystem}
            {...texts}
            testID={`units-option-${unitSystem.toLowerCase()}`}
            selected={unitSystem === selectedUnitSystem}
            disabled={disabled}
            onPress={() => onSelect(unitSystem)}
          />
        ))}
      </PreferenceRadioGroup>
    </MenuListSection>
  );
}
