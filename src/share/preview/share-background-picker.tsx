/*
 * Offers the photo and the colour background as two round swatches that act as a radio group. The
 * parent owns the selection: a press reports a kind through `onSelect`, and the ring changes once
 * `selected` comes back. Each option keeps its own scale value for a small pop when it is newly
 * picked.
 */
import { Image } from 'expo-image';
import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withSpring } from 'react-native-reanimated';
import { useTranslation } from '@/i18n';
import type { LocationPhotoSource } from '@/weather/location-photo';
import { Box, HStack, Pressable, Text } from '@packages/design-system';
import { useReduceMotion } from '@packages/platform/accessibility';
import { POP_SPRING } from '../cards/card-dip';
import { bandFill } from '../cards/card-palette';
import type { ShareBackgroundKind, ShareBand } from '../share-types';

const RING_SIZE = 56;
/**
 * Leaves an even gap inside the ring: 56 less a 3 wide border on both sides is 50, so a 42 swatch
 * has 4 free all round.
 */
const SWATCH_SIZE = 42;
const POP_FROM_SCALE = 0.8;

type ShareBackgroundPickerProps = {
  selected: ShareBackgroundKind;
  /**
   * Null disables the photo option and puts a plain disc in place of its thumbnail.
   */
  photoSources: LocationPhotoSource[] | null;
  band: ShareBand;
  onSelect: (kind: ShareBackgroundKind) => void;
};

export function ShareBackgroundPicker({
  selected,
  photoSources,
  band,
  onSelect,
}: ShareBackgroundPickerProps) {
  const { t } = useTranslation();
  const hint = t('share.preview.backgroundHint');
  return (
    <HStack accessibilityRole="radiogroup" gap="6" alignItems="flex-start" justifyContent="center">
      <Option
        label={t('share.preview.backgroundImage')}
        hint={hint}
        selected={selected === 'photo'}
        disabled={!photoSources}
        onPress={() => onSelect('photo')}
      >
        {photoSources ? (
          <Image
            source={[...photoSources]}
            contentFit="cover"
            accessible={false}
            accessibilityLabel=""
            style={styles.swatch}
          />
        ) : (
          <Box backgroundColor="elevation-0" style={styles.swatch} />
        )}
      </Option>
      <Option
        label={t('share.preview.backgroundColor')}
        hint={hint}
        selected={selected === 'colour'}
        disabled={false}
        onPress={() => onSelect('colour')}
      >
        <View style={[styles.swatch, { backgroundColor: bandFill(band) }]} />
      </Option>
    </HStack>
  );
}

type OptionProps = PropsWithChildren<{
  label: string;
  hint: string;
  selected: boolean;
  disabled: boolean;
  onPress: () => void;
}>;

/**
 * `scale` touches the swatch alone, so the ring and the label hold still during the pop.
 */
function Option({ label, hint, selected, disabled, onPress, children: swatch }: OptionProps) {
  const isReduceMotion = useReduceMotion();
  const scale = useSharedValue(1);
  const pop = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));

  function handlePress() {
    // `selected` is still the value from before this press, so pressing the current option again
    // does not replay the pop.
    if (!selected && !isReduceMotion) {
      // Sets the starting point of the spring. Without this jump to 0.8 the spring would run from
      // 1 to 1 and nothing would move.
      scale.set(POP_FROM_SCALE);
      scale.set(withSpring(1, POP_SPRING));
    }
    // Called even when the option is already selected; the parent decides whether a repeated press
    // matters.
    onPress();
  }

  return (
    <Pressable
      onPress={handlePress}
      disabled={disabled}
      accessibilityRole="radio"
      accessibilityLabel={label}
      accessibilityHint={hint}
      accessibilityState={{ checked: selected, disabled }}
      minWidth={RING_SIZE}
      alignItems="center"
      rowGap="2"
      opacity={disabled ? 0.4 : 1}
    >
      <Box borderColor={selected ? 'brand' : 'elevation-2'} borderRadius="full" style={styles.ring}>
        <Animated.View style={pop}>{swatch}</Animated.View>
      </Box>
      <Text variant="label3" textAlign="center">
        {label}
      </Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  ring: {
    width: RING_SIZE,
    height: RING_SIZE,
    borderWidth: 3,
    alignItems: 'center',
    justifyContent: 'center',
  },
  swatch: { width: SWATCH_SIZE, height: SWATCH_SIZE, borderRadius: SWATCH_SIZE / 2 },
});
