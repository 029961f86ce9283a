/*
 * Draws an on/off control as a pressable row with a label, a track and a handle that slides along
 * the track. `useControllableState` supplies the state, which picks the theme records, the icon
 * and the `aria-checked` value, and a press asks for the opposite state. The theme's lengths grow
 * with the label's font scale, and the handle's travel is worked out from those scaled lengths.
 * Reanimated then moves the handle and fades the track's colour.
 */
import { memo } from 'react';
import { I18nManager, StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle, useDerivedValue, withTiming } from 'react-native-reanimated';
import { useReduceMotion } from '@packages/platform/accessibility';
import { IconSlot, type IconSlotProps } from '../../icons/icon-slot';
import { useAnimatedVariantColor } from '../../primitives/animated-theme';
import { Pressable } from '../../primitives/pressable';
import { componentStyle } from '../../theme/component-style';
import { useTheme } from '../../theme/theme-runtime';
import type { ThemeTokens } from '../../theme/themes';
import { getSafeIconCell } from '../../typography/control-metrics';
import { useComponentFontScale, useMaxFontSizeMultiplier } from '../../typography/font-scaling';
import {
  DISABLED_OPACITY,
  type FormControlProps,
  type LabelPosition,
  accessibleLabelOf,
  scaledLengths,
} from '../form-control';
import { FormLabel } from '../form-label/form-label';
import { useControllableState } from '../use-controllable-state';

export type SwitchProps = FormControlProps & {
  /** Makes the switch controlled. */
  isOn?: boolean;
  /**
   * The starting state when `isOn` is absent. Changing it later has no effect.
   */
  defaultIsOn?: boolean;
  /**
   * Gets the requested state, which a controlled switch shows only once it comes back as `isOn`.
   */
  onChange?: (isOn: boolean) => void;
  /** "start" puts the label before the switch, unlike in `Checkbox` and `Radio`. */
  labelPosition?: LabelPosition;
  size?: 'md';
  /** Shown inside the handle. */
  onIcon?: IconSlotProps['icon'];
  offIcon?: IconSlotProps['icon'];
};

const SLIDE_MS = 120;

/**
 * Looks up each part by a size path and a variant path. The variant path alone depends on the
 * state, for example `switch/variant/default/active/on/handle/rest`.
 */
function switchStyles(theme: ThemeTokens, size: string, isOn: boolean) {
  const part = (name: string) =>
    componentStyle(
      theme,
      `switch/size/${size}/${name}/rest`,
      `switch/variant/default/active/${isOn ? 'on' : 'off'}/${name}/rest`,
    );
  return {
    root: part('root'),
    track: part('switch'),
    handle: part('handle'),
    handleIcon: part('handleIcon'),
    text: part('rootText'),
  };
}

export const Switch = memo(function Switch({
  isOn: givenIsOn,
  defaultIsOn = false,
  onChange,
  label,
  labelPosition = 'start',
  size = 'md',
  onIcon,
  offIcon,
  disabled = false,
  required = false,
  reduceMotion = false,
  maxFontSizeMultiplier,
  accessibilityLabel = accessibleLabelOf(label),
  accessibilityHint = 'Double tap to toggle',
  ...pressableProps
}: SwitchProps) {
  const theme = useTheme();
  const [isOn, setIsOn] = useControllableState({ value: givenIsOn, defaultValue: defaultIsOn, onChange });
  const { root, track, handle, handleIcon, text } = switchStyles(theme, size, isOn);

  const cap = useMaxFontSizeMultiplier('control', maxFontSizeMultiplier);
  // The label's line height, or its font size if it has none, sets the scale for the track and
  // handle too, so they grow along with the text.
  const scale = useComponentFontScale(cap, text.lineHeight ?? text.fontSize);
  // The token is split off to keep it out of the style, and the font size because a scaled one
  // replaces it below.
  const { iconSizeToken: _, fontSize: iconFontSize = 0, ...iconStyle } = handleIcon;
  // Already includes the font scale, which is why the icon is rendered with
  // `allowFontScaling={false}`: it would otherwise be scaled twice.
  const iconSize = Math.round(iconFontSize * useComponentFontScale(cap, iconFontSize));

  const scaled = (length = 0) => Math.round(length * scale);
  // The free room in the track. A width of 44, a handle of 20 and a padding of 2 at scale 1.5 give
  // 66 - 30 - 2 * 3 = 30. A handle too wide for its track gives 0 and stays put.
  const distance = Math.max(0, scaled(track.width) - scaled(handle.width) - 2 * scaled(track.padding));
  // Right-to-left layout mirrors the handle's starting side but not `translateX`, so the sign has
  // to change here.
  const travel = I18nManager.isRTL ? -distance : distance;

  // Either source is enough. The hook stands first because `||` would skip it after a true prop,
  // and hooks must run in every render.
  const hasReducedMotion = useReduceMotion() || reduceMotion;
  const timing = { duration: hasReducedMotion ? 0 : SLIDE_MS };
  // Runs from 0 for off to 1 for on. The dependency is the duration rather than `timing`, whose
  // identity may change between renders.
  const progress = useDerivedValue(() => withTiming(isOn ? 1 : 0, timing), [isOn, timing.duration]);
  const handleStyle = useAnimatedStyle(
    () => ({ transform: [{ translateX: progress.get() * travel }] }),
    [progress, travel],
  );
  const trackColor = useAnimatedVariantColor(track, 'backgroundColor');
  const trackStyle = useAnimatedStyle(
    () => ({ backgroundColor: withTiming(trackColor.get(), timing) }),
    [trackColor, timing.duration],
  );

  // One element for either side of the track. It may shrink, so a long label gives way within the
  // row's maximum width.
  const labelText = (
    <FormLabel
      label={label}
      color="inherit"
      variant="inherit"
      required={required}
      showRequiredAsterisk={required}
      flexShrink="1"
      maxFontSizeMultiplier={cap}
      style={text}
    />
  );
  // The row carries the role, the label and the state, so the track is hidden from assistive
  // technology. `pressableProps` can override the defaults above them, but not `style`, which
  // follows.
  return (
    <Pressable
      accessible
      disabled={disabled}
      onPress={() => setIsOn(!isOn)}
      flexDirection="row"
      alignItems="center"
      maxWidth="100%"
      alignSelf="flex-start"
      accessibilityRole="switch"
      accessibilityLabel={accessibilityLabel}
      accessibilityHint={accessibilityHint}
      accessibilityValue={{ text: isOn ? 'On' : 'Off' }}
      aria-checked={isOn}
      aria-disabled={disabled}
      {...pressableProps}
      style={[root, { opacity: disabled ? DISABLED_OPACITY : 1 }]}
    >
      {labelPosition === 'start' && labelText}
      <Animated.View aria-hidden style={[track, scaledLengths(track, scale), styles.track, trackStyle]}>
        <Animated.View style={[handle, scaledLengths(handle, scale), styles.handle, handleStyle]}>
          <IconSlot
            icon={isOn ? onIcon : offIcon}
            variant="fill"
            size="sm"
            dangerouslySetSize={iconSize}
            allowFontScaling={false}
            style={[iconStyle, { fontSize: iconSize, lineHeight: getSafeIconCell(iconSize) }]}
          />
        </Animated.View>
      </Animated.View>
      {labelPosition === 'end' && labelText}
    </Pressable>
  );
});

/**
 * These come after the theme's records in the style lists and so win over them. The oversized
 * radius rounds the ends fully at any font scale.
 */
const styles = StyleSheet.create({
  track: { justifyContent: 'center', borderRadius: 9999 },
  handle: { alignItems: 'center', justifyContent: 'center', borderRadius: 9999 },
});
