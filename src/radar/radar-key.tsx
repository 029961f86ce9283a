/*
 * Draws one label with a row of swatches for each kind of precipitation. A variant picks the label
 * colour and the outer container's props, and the entries wrap when the row is too narrow.
 */
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import { useTranslation } from '@/i18n';
import { HStack, Text } from '@packages/design-system';

/** The colours used in the radar tiles, from light to heavy precipitation. The same in both themes. */
const precipitationKinds = [
  { key: 'radar.key.rain', colors: ['#acde7a', '#ffe856', '#ff8915', '#d30d2e'] },
  { key: 'radar.key.snow', colors: ['#a2d9ff', '#0ea5e9', '#0891b2', '#00277e'] },
  { key: 'radar.key.ice', colors: ['#dfb6f3', '#cf6dd6', '#a42e97', '#44063c'] },
  { key: 'radar.key.mix', colors: ['#c9c1ff', '#957efc', '#7d2eff', '#4f14b0'] },
] as const;

/**
 * `label` is a text colour and `container` is spread onto the outer stack. `as const` keeps the
 * literal types, and `RadarKeyProps` takes the variant names from the keys.
 */
const variants = {
  inline: { label: 'secondary', container: { spacingVertical: '3' } },
  footer: {
    label: 'primary',
    container: {
      spacingVertical: '3',
      backgroundColor: 'elevation-1',
      borderTopWidth: 'thin',
      borderTopColor: 'elevation-1',
    },
  },
} as const;

type RadarKeyProps = { variant?: keyof typeof variants; style?: StyleProp<ViewStyle> };

/** The radar's colour legend. */
export function RadarKey({ variant = 'inline', style }: RadarKeyProps) {
  const { t } = useTranslation();
  const { label, container } = variants[variant];
  // A swatch's colour is also its React key, so a colour must not occur twice within one kind. The
  // caller's `style` is passed beside the variant's props and does not replace them.
  return (
    <HStack flexWrap="wrap" justifyContent="center" gap="3" {...container} style={style}>
      {precipitationKinds.map(({ key, colors }) => (
        <HStack key={key} alignItems="center" gap="1.5">
          <Text variant="caption1" color={label}>
            {t(key)}
          </Text>
          <HStack gap="0.5">
            {colors.map((color) => (
              <HStack key={color} dangerouslySetBackgroundColor={color} style={styles.swatch} />
            ))}
          </HStack>
        </HStack>
      ))}
    </HStack>
  );
}

const styles = StyleSheet.create({ swatch: { width: 8, height: 8, borderRadius: 2 } });
