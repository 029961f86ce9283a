import type { PollenTypeForecast } from '@/graphql/documents/pollen';
import { useTranslation } from '@/i18n';
import { kindTexts, type PollenKind, typeOfKind } from '@/weather/pollen-kinds';
import { createStyles, Pressable, type PressableProps, Text } from '@packages/design-system';

export type KindTabsProps = {
  pollenTypes: PollenTypeForecast[];
  selectedKind: PollenKind;
  onTap: (kind: PollenKind) => void;
};

type KindTabProps = KindTabsProps & {
  kind: PollenKind;
  /** Adds the level to the accessibility label, for the layout without rings. */
  announcesLevel?: boolean;
} & Pick<PressableProps, 'borderRadius' | 'style'>;

export function KindTab({
  kind,
  pollenTypes,
  selectedKind,
  onTap,
  announcesLevel = false,
  ...appearance
}: KindTabProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const texts = kindTexts(kind, typeOfKind(pollenTypes, kind), t);
  const isSelected = kind === selectedKind;
  return (
    <Pressable
      {...appearance}
      onPress={() => onTap(kind)}
      accessibilityRole="tab"
      accessibilityLabel={announcesLevel ? t('pollen.donutAccessibilityLabel', texts) : texts.kind}
      accessibilityHint={t('pollen.tabAccessibilityHint', texts)}
      accessibilityState={{ selected: isSelected }}
      testID={`pollen-tab-${kind.toLowerCase()}`}
      alignItems="center"
      spacing="1.5"
    >
      <Text
        variant="label2/emphasized"
        color="tertiary"
        numberOfLines={1}
        style={isSelected && styles.selected}
      >
        {texts.kind}
      </Text>
    </Pressable>
  );
}

const useStyles = createStyles((theme) => ({ selected: { color: theme.colors.spectrum['carbon-4'] } }));
