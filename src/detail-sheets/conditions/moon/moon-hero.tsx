/*
 * Draws the top of the moon view: the artwork, the phase as a heading, the illumination, and a row
 * with moonrise and moonset. The texts come ready-made from the day, and a missing one removes
 * only its own element.
 */
import { StyleSheet } from 'react-native';
import type { DetailsDay } from '@/graphql/documents/condition-details';
import { useTranslation } from '@/i18n';
import { Box, HStack, SpokenView, Text, VStack } from '@packages/design-system';
import { type MoonArt, MoonArtwork } from '../../moon-artwork';

/**
 * Also the size of the skeleton's circle and the minimum height of the view's empty card, so a
 * change here reaches all three.
 */
export const MOON_HERO_SIZE = 200;

type MoonHeroProps = { day: DetailsDay; art: MoonArt; southernHemisphere: boolean };

/** Today's moon, large, with its phase and its times. */
export function MoonHero({ day, art, southernHemisphere }: MoonHeroProps) {
  const { t } = useTranslation();
  // An empty string counts as missing, just like null, in each check on these three texts.
  const {
    moonPhaseText,
    moonIlluminationText: illumination,
    moonRiseTimeText: rise,
    moonSetTimeText: set,
  } = day;
  // With a moonset but no moonrise, an empty box takes the first half of the row, so that the
  // moonset keeps its place in the second. Without either, the row is gone.
  return (
    <VStack alignItems="center" gap="2.5">
      <MoonArtwork art={art} size={MOON_HERO_SIZE} southernHemisphere={southernHemisphere} />
      <VStack width="100%" alignItems="center" gap="0.5">
        <Text variant="title2/emphasized" textAlign="center" accessibilityRole="header">
          {moonPhaseText}
        </Text>
        {!!illumination && (
          <Text variant="label2" color="secondary" textAlign="center">
            {t('conditions.details.moon.illuminated', { value: illumination })}
          </Text>
        )}
      </VStack>
      {!!(rise || set) && (
        <HStack width="100%" gap="3" spacingHorizontal="3">
          {rise ? (
            <RiseSetTime label={t('moon.moonrise')} value={rise} align="flex-start" />
          ) : (
            <Box flex="1" />
          )}
          {!!set && <RiseSetTime label={t('moon.moonset')} value={set} align="flex-end" />}
        </HStack>
      )}
    </VStack>
  );
}

/**
 * A screen reader gets label and value as one phrase from the wrapper. The visible texts are
 * hidden from it, or they would be read a second time.
 */
function RiseSetTime({
  label,
  value,
  align,
}: {
  label: string;
  value: string;
  align: 'flex-start' | 'flex-end';
}) {
  const { t } = useTranslation();
  // The column's alignment places the text boxes; this one aligns the lines inside them when a
  // value wraps.
  const textAlign = align === 'flex-end' ? 'right' : undefined;
  return (
    <SpokenView
      accessibilityLabel={t('moon.detailAccessibilityLabel', { label, value })}
      style={styles.column}
    >
      <VStack gap="0.5" alignItems={align} aria-hidden>
        <Text
          variant="caption2/emphasized"
          color="tertiary"
          textTransform="uppercase"
          // Two single words share the row and cannot wrap.
          maxFontSizeMultiplier={1.5}
          numberOfLines={1}
          adjustsFontSizeToFit
          textAlign={textAlign}
        >
          {label}
        </Text>
        <Text variant="label2" textAlign={textAlign}>
          {value}
        </Text>
      </VStack>
    </SpokenView>
  );
}

/**
 * Gives both times an equal share of the row, whatever the length of their texts.
 */
const styles = StyleSheet.create({ column: { flex: 1 } });
