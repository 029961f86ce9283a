/*
 * Renders a radio whose look comes from theme tokens and whose state comes from its group or,
 * without one, from a controllable state of its own. A press goes to whichever of the two owns the
 * value, and the resulting checked and pressed flags select the token paths for the root, ring,
 * dot and label. The ring is shared with a display-only indicator that takes its state from its
 * caller.
 */
import { type ComponentProps, memo, useId } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { Pressable } from '../../primitives/pressable';
import { componentStyle } from '../../theme/component-style';
import { useTheme } from '../../theme/theme-runtime';
import type { ThemeTokens } from '../../theme/themes';
import { useComponentFontScale, useMaxFontSizeMultiplier } from '../../typography/font-scaling';
import {
  DISABLED_OPACITY,
  errorVariants,
  type FormControlProps,
  type LabelPosition,
  accessibleLabelOf,
  scaledLengths,
} from '../form-control';
import { FormLabel } from '../form-label/form-label';
import { useControllableState } from '../use-controllable-state';
import { usePressScale } from '../use-press-scale';
import { useRadioGroupContext } from './radio-group-context';

export type RadioProps = FormControlProps & {
  /** "start" puts the ring before its label. */
  labelPosition?: LabelPosition;
  variant?: keyof typeof errorVariants;
  size?: 'md' | 'sm';
  /** Identifies the radio in its group. */
  value?: string;
  /** Makes the radio controlled. Ignored inside a group. */
  checked?: boolean;
  defaultChecked?: boolean;
  hasError?: boolean;
  onChange?: (checked: boolean) => void;
};

type StyleOptions = { size: string; variant: string; checked: boolean; pressed: boolean };

/**
 * Merges two token paths for each part. A pressed, checked, primary radio of size md styles its
 * ring from `radio/size/md/radio/rest` and `radio/variant/primary/value/checked/radio/pressed`;
 * the size path stays at rest because only the variant path follows the press.
 */
function radioStyles(theme: ThemeTokens, { size, variant, checked, pressed }: StyleOptions) {
  const value = checked ? 'checked' : 'unchecked';
  const state = pressed ? 'pressed' : 'rest';
  const part = (name: string) =>
    componentStyle(
      theme,
      `radio/size/${size}/${name}/rest`,
      `radio/variant/${variant}/value/${value}/${name}/${state}`,
    );
  return { root: part('root'), ring: part('radio'), dot: part('radioCircle'), text: part('rootText') };
}

/** Inside a `RadioGroupContext` the group's value decides whether it is checked; outside, a press toggles it. */
export const Radio = memo(function Radio({
  label,
  labelPosition = 'start',
  value = '',
  checked: givenChecked,
  defaultChecked = false,
  required = false,
  maxFontSizeMultiplier,
  onChange,
  onPressIn,
  onPressOut,
  disabled: disabledProp,
  hasError: hasOwnError,
  reduceMotion: hasOwnReducedMotion,
  size: ownSize,
  variant: ownVariant,
  ...pressableProps
}: RadioProps) {
  const group = useRadioGroupContext();
  // Either side can disable the radio: `disabled={false}` does not lift the group's setting. The
  // settings below work differently, as there the radio's own value wins, even an explicit
  // `false`.
  const disabled = Boolean(disabledProp || group?.disabled);
  const hasError = hasOwnError ?? group?.hasError ?? false;
  const reduceMotion = hasOwnReducedMotion ?? group?.reduceMotion ?? false;
  const size = ownSize ?? group?.size ?? 'md';
  const variant = ownVariant ?? group?.variant ?? 'primary';

  const theme = useTheme();
  const id = useId();
  // In a group the comparison always yields a boolean, which keeps the state controlled, so
  // `checked` and `defaultChecked` have no effect there. Radios that share a value are checked
  // together.
  const [checked, setChecked] = useControllableState({
    value: group ? group.value === value : givenChecked,
    defaultValue: defaultChecked,
    onChange,
  });
  // A group's value belongs to its provider, so the press writes it there and reports `true`
  // directly instead of going through `setChecked`. A radio that loses the selection to another
  // one gets no `onChange(false)`.
  const press = () => {
    if (!group) return setChecked(!checked);
    if (checked) return;
    group.setValue(value);
    onChange?.(true);
  };

  // The caller's press handlers pass through this hook, since the handlers it returns take their
  // place on the pressable.
  const { pressed, scale, handlers } = usePressScale({ isScaled: !reduceMotion, onPressIn, onPressOut });
  const parts = radioStyles(theme, {
    size,
    variant: hasError ? errorVariants[variant] : variant,
    checked,
    pressed,
  });

  // The ring and the label share this cap, so they stop growing at the same font scale.
  const cap = useMaxFontSizeMultiplier('control', maxFontSizeMultiplier);
  // Reads the shared value inside the animated style, so the scale animates without rerendering
  // the radio.
  const pressStyle = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }), [scale]);

  return (
    <Pressable
      nativeID={`lorix-radio-${id}`}
      disabled={disabled}
      onPress={press}
      {...handlers}
      flexDirection={labelPosition === 'start' ? 'row' : 'row-reverse'}
      alignItems="center"
      maxWidth="100%"
      alignSelf="flex-start"
      accessibilityRole="radio"
      accessibilityLabel={accessibleLabelOf(label)}
      aria-checked={checked}
      aria-disabled={disabled}
      {...pressableProps}
      style={[parts.root, { opacity: disabled ? DISABLED_OPACITY : 1 }]}
    >
      <Ring parts={parts} checked={checked} cap={cap} style={pressStyle} />
      <FormLabel
        label={label}
        color="inherit"
        variant="inherit"
        required={required}
        showRequiredAsterisk={required}
        hasError={hasError}
        maxFontSizeMultiplier={cap}
        style={parts.text}
      />
    </Pressable>
  );
});

/** A non-interactive radio, for a row that handles the press itself. */
export function RadioIndicator({ checked, disabled = false }: { checked: boolean; disabled?: boolean }) {
  // Reads no group context: size and variant are fixed, and the row has to pass `checked` and
  // `disabled` itself.
  const theme = useTheme();
  const cap = useMaxFontSizeMultiplier('control');
  const parts = radioStyles(theme, { size: 'md', variant: 'primary', checked, pressed: false });
  return (
    <Ring parts={parts} checked={checked} cap={cap} style={{ opacity: disabled ? DISABLED_OPACITY : 1 }} />
  );
}

type RingProps = Pick<ComponentProps<typeof Animated.View>, 'style'> & {
  parts: ReturnType<typeof radioStyles>;
  checked: boolean;
  cap: number | undefined;
};

/**
 * `style` comes last in the list, so the press transform or the disabled opacity applies on top of
 * the token styles.
 */
function Ring({ parts: { ring, dot }, checked, cap, style }: RingProps) {
  const scale = useComponentFontScale(cap, ring.width);
  // Rounded to whole points: at scale 1.3 the dot is 10.4, drawn as 10.
  const dotSize = Math.round(DOT_SIZE * scale);
  return (
    <Animated.View style={[ring, scaledLengths(ring, scale), styles.round, styles.ring, style]}>
      {checked && <View style={[dot, { width: dotSize, height: dotSize }, styles.round]} />}
    </Animated.View>
  );
}

/** In points, at font scale 1. */
const DOT_SIZE = 8;

const styles = StyleSheet.create({
  round: { borderRadius: 9999 },
  ring: { alignItems: 'center', justifyContent: 'center' },
});
