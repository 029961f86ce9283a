import { StyleSheet } from 'react-native';
import { type LevelColor, useLevelColor } from '@/detail-sheets/level-color';
import type { PollenTypeForecast } from '@/graphql/documents/pollen';
import { useTranslation } from '@/i18n';
import { kindTexts, type PollenKind } from '@/weather/pollen-kinds';
import { Icon, type IconName, Pressable, SvgDocument, useTheme } from '@packages/design-system';
import { colorRole } from '../shared/color-role';
import { ringDocument, RING_SIZE } from './ring';

type PollenDonutChartProps = {
  kind: PollenKind;
  pollenInfo: PollenTypeForecast | undefined;
  isSelected: boolean;
  onPress: () => void;
};

const POLLEN_DONUT_ICONS: Record<PollenKind, IconName> = { WEED: 'Pollen', TREE: 'Tree', GRASS: 'Grass' };

const POLLEN_DONUT_LEVEL_COLORS = new Map<string | null | undefined, LevelColor>([
  ['VERY_LOW', ['green-10', 'green-9']],
  ['LOW', ['orange-7', 'orange-12']],
  ['MODERATE', ['orange-8', 'orange-9']],
  ['HIGH', ['red-8', 'red-10']],
  ['VERY_HIGH', ['red-11', 'red-9']],
]);

/** A kind's pollen index as a ring. Pressing it selects the kind. */
export function PollenDonutChart({ kind, pollenInfo, isSelected, onPress }: PollenDonutChartProps) {
  const { t } = useTranslation();
  const texts = kindTexts(kind, pollenInfo, t);
  const { background, foreground } = useTheme().colors;
  const levelColor = useLevelColor();
  const level = POLLEN_DONUT_LEVEL_COLORS.get(pollenInfo?.level);
  const color = level ? levelColor(level) : foreground[colorRole(pollenInfo?.colorToken?.alias, 'positive')];
  return (
    <Pressable
      onPress={onPress}
      accessibilityRole="button"
      accessibilityLabel={t('pollen.donutAccessibilityLabel', texts)}
      accessibilityHint={t('pollen.tabAccessibilityHint', texts)}
      accessibilityState={{ selected: isSelected }}
      style={styles.ring}
    >
      <SvgDocument
        document={ringDocument(
          pollenInfo?.universalPollenIndex?.value ?? 0,
          color,
          background['elevation-0'],
        )}
        designSize={RING_SIZE}
        size={RING_SIZE}
      />
      <Icon
        name={POLLEN_DONUT_ICONS[kind]}
        size="lg"
        allowFontScaling={false}
        aria-hidden
        style={styles.icon}
      />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  ring: { width: RING_SIZE, height: RING_SIZE, alignItems: 'center', justifyContent: 'center' },
  icon: { position: 'absolute' },
});
