/*
 * Draws a check box with its label as one pressable row, and also a bare box for rows that do
 * their own press handling. The value, held by `useControllableState`, is turned into 'checked',
 * 'indeterminate' or 'unchecked'; that name picks both the theme styles and the mark.
 * `checkboxStyles` looks up the parts, and `MarkBox` draws the box for both components, so they
 * look alike.
 */
import { type ComponentProps, memo, useId } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { Icon } from '../../icons/icon';
import { ICON_SIZE_MAP } from '../../icons/icon-sizes';
import { Pressable } from '../../primitives/pressable';
import { componentStyle } from '../../theme/component-style';
import { useTheme } from '../../theme/theme-runtime';
import type { ThemeTokens } from '../../theme/themes';
import { getSafeIconCell } from '../../typography/control-metrics';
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

type CheckboxValue = boolean | 'indeterminate';

export type CheckboxProps = FormControlProps & {
  /** "start" puts the box before its label. */
  labelPosition?: LabelPosition;
  /**
   * Limited to the variants that have an error counterpart, since `hasError` looks it up there.
   */
  variant?: keyof typeof errorVariants;
  size?: 'md' | 'sm';
  /** Makes the check box controlled. */
  checked?: CheckboxValue;
  defaultChecked?: CheckboxValue;
  hasError?: boolean;
  /**
   * Receives the value a press asks for. A controlled box keeps its look until `checked` changes.
   */
  onChange?: (checked: boolean) => void;
};

/**
 * The keys are also segments of the theme's style names, so they can't be renamed here alone. An
 * unchecked box has no mark, but the box is still drawn.
 */
const marks = { checked: 'Check', indeterminate: 'Minus', unchecked: undefined };
const visualValue = (value: CheckboxValue) =>
  value === 'indeterminate' ? value : value ? 'checked' : 'unchecked';

type StyleOptions = Required<Pick<CheckboxProps, 'size' | 'disabled'>> & {
  variant: string;
  value: keyof typeof marks;
  pressed: boolean;
};

function checkboxStyles(theme: ThemeTokens, { size, variant, value, disabled, pressed }: StyleOptions) {
  // Disabled wins over pressed, and the state applies to the variant's styles, not the size's: a
  // pressed, checked, primary box of size md reads `checkbox/size/md/checkbox/rest` and
  // `checkbox/variant/primary/value/checked/checkbox/pressed`.
  const state = disabled ? 'disabled' : pressed ? 'pressed' : 'rest';
  const part = (name: string) =>
    componentStyle(
      theme,
      `checkbox/size/${size}/${name}/rest`,
      `checkbox/variant/${variant}/value/${value}/${name}/${state}`,
    );
  return { root: part('root'), box: part('checkbox'), icon: part('checkboxIcon'), text: part('rootText') };
}

export const Checkbox = memo(function Checkbox({
  label,
  labelPosition = 'start',
  variant = 'primary',
  size = 'md',
  checked,
  defaultChecked = false,
  hasError = false,
  reduceMotion = false,
  disabled = false,
  required = false,
  maxFontSizeMultiplier,
  onChange,
  onPressIn,
  onPressOut,
  ...pressableProps
}: CheckboxProps) {
  const theme = useTheme();
  const id = useId();
  const [current, setCurrent] = useControllableState<CheckboxValue>({
    value: checked,
    defaultValue: defaultChecked,
    // A press sets true or false, never 'indeterminate', so the comparison only narrows the type
    // for the callback.
    onChange: (next) => onChange?.(next === true),
  });
  const { pressed, scale, handlers } = usePressScale({ isScaled: !reduceMotion, onPressIn, onPressOut });
  const value = visualValue(current);
  const parts = checkboxStyles(theme, {
    size,
    variant: hasError ? errorVariants[variant] : variant,
    value,
    disabled,
    pressed,
  });

  const cap = useMaxFontSizeMultiplier('control', maxFontSizeMultiplier);
  // The box's own scale decides for the whole row: an enlarged row stretches and its label may
  // shrink, so that a long text stays inside it.
  const isEnlarged = useComponentFontScale(cap, parts.box.width) !== 1;

  // Goes to the box alone, so the label doesn't move with the press.
  const pressStyle = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }), [scale]);

  // An indeterminate box becomes checked, as does an unchecked one. A label that isn't a string
  // gives no accessibility label; the caller can pass one, since `pressableProps` is spread later.
  return (
    <Pressable
      nativeID={`lorix-checkbox-${id}`}
      disabled={disabled}
      onPress={() => setCurrent(current === 'indeterminate' || !current)}
      {...handlers}
      flexDirection={labelPosition === 'start' ? 'row' : 'row-reverse'}
      alignItems="center"
      maxWidth="100%"
      alignSelf={isEnlarged ? 'stretch' : 'flex-start'}
      minHeight={isEnlarged ? ENLARGED_MIN_HEIGHT : undefined}
      accessibilityRole="checkbox"
      accessibilityLabel={accessibleLabelOf(label)}
      aria-checked={current === 'indeterminate' ? 'mixed' : current}
      aria-disabled={disabled}
      {...pressableProps}
      style={[parts.root, { opacity: disabled ? DISABLED_OPACITY : 1 }]}
    >
      <MarkBox parts={parts} value={value} cap={cap} style={pressStyle} />
      <FormLabel
        label={label}
        color="inherit"
        variant="inherit"
        required={required}
        showRequiredAsterisk={required}
        hasError={hasError}
        flexShrink={isEnlarged ? '1' : undefined}
        maxFontSizeMultiplier={cap}
        style={parts.text}
      />
    </Pressable>
  );
});

/** A non-interactive check box, for a row that handles the press itself. */
export function CheckboxIndicator({ checked, disabled = false }: { checked: boolean; disabled?: boolean }) {
  const theme = useTheme();
  const cap = useMaxFontSizeMultiplier('control');
  const value = visualValue(checked);
  // Nothing here tracks presses, so the pressed look never applies. The dimming goes on the box
  // because there is no row to carry it.
  const parts = checkboxStyles(theme, { size: 'md', variant: 'primary', value, disabled, pressed: false });
  return (
    <MarkBox parts={parts} value={value} cap={cap} style={{ opacity: disabled ? DISABLED_OPACITY : 1 }} />
  );
}

type MarkBoxProps = Pick<ComponentProps<typeof Animated.View>, 'style'> & {
  parts: ReturnType<typeof checkboxStyles>;
  value: keyof typeof marks;
  cap: number | undefined;
};

function MarkBox({ parts: { box, icon }, value, cap, style }: MarkBoxProps) {
  const boxScale = useComponentFontScale(cap, box.width);
  // The mark is sized here and `allowFontScaling` is off, or it would be enlarged twice: 16 at a
  // scale of 1.5 gives 24, and scaling again would give 36.
  const iconSize = Math.round(ICON_SIZE_MAP.sm * useComponentFontScale(cap, ICON_SIZE_MAP.sm));
  const mark = marks[value];
  return (
    <Animated.View style={[box, scaledLengths(box, boxScale), styles.box, style]}>
      {mark && (
        <Icon
          name={mark}
          size="sm"
          dangerouslySetSize={iconSize}
          allowFontScaling={false}
          style={[icon, { fontSize: iconSize, lineHeight: getSafeIconCell(iconSize) }]}
          aria-hidden
        />
      )}
    </Animated.View>
  );
}

/** The minimum height at a font scale above 1, in points. */
const ENLARGED_MIN_HEIGHT = 52;

const styles = StyleSheet.create({ box: { alignItems: 'center', justifyContent: 'center' } });
