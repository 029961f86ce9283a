/*
 * Draws one pressable tab and connects it to its group. It registers its id when mounted, reports
 * its frame on layout and asks for the selection when pressed; the group's `selectedId` then
 * decides between the on and off styles. When motion is allowed, a selected tab clears its own
 * background so that the indicator shows through. Under reduced motion it keeps that background
 * and, in the primary variant, draws the underline itself.
 */
import { memo, type ReactNode, useEffect, useId, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { IconSlot, type IconSlotProps } from '../../icons/icon-slot';
import { PlatformText } from '../../primitives/platform-text';
import { Pressable, type PressableProps } from '../../primitives/pressable';
import { useTheme } from '../../theme/theme-runtime';
import {
  ResolvedControlFontScalingProvider,
  useComponentFontScale,
  useMaxFontSizeMultiplier,
} from '../../typography/font-scaling';
import { getMergedTabLayerStyle, underlineColor, UNDERLINE_THICKNESS } from './tab-styles';
import { useTabSelectionContext, useTabsVisualContext } from './tabs-context';

/**
 * The three omitted props are declared again below with the types a tab accepts.
 */
type TabProps = Omit<PressableProps, 'children' | 'disabled' | 'style'> & {
  /** Identifies the tab in its group. */
  value?: string;
  /** The label. */
  children?: ReactNode;
  startIcon?: IconSlotProps['icon'];
  endIcon?: IconSlotProps['icon'];
  disabled?: boolean;
  style?: StyleProp<ViewStyle>;
};

export const Tab = memo(function Tab({
  value,
  children,
  startIcon,
  endIcon,
  disabled = false,
  style,
  ...pressableProps
}: TabProps) {
  // Called even if `value` is given, because hooks can't be conditional. A tab that needs a
  // `TabPanel` should have a `value`, as the panel must name the same id.
  const ownId = useId();
  const id = value ?? `lorix-tab-${ownId}`;
  const { selectedId, setSelectedId, registerTab, unregisterTab, setTabLayout } = useTabSelectionContext();
  const { variant, reduceMotion, maxFontSizeMultiplier } = useTabsVisualContext();
  const theme = useTheme();
  // Affects the styles only: it switches the theme lookup between `pressed` and `rest`.
  const [pressed, setPressed] = useState(false);

  // When the id changes, the cleanup runs first and drops the old id with its frame. The new id
  // then joins the end of the group's list.
  useEffect(() => {
    registerTab(id);
    return () => unregisterTab(id);
  }, [id, registerTab, unregisterTab]);

  // A disabled tab gets neither the `on` styles nor `aria-selected`, even if the group's
  // `selectedId` names it.
  const selected = !disabled && selectedId === id;
  const layer = (name: 'root' | 'rootText' | 'icon') =>
    getMergedTabLayerStyle(theme, variant, selected ? 'on' : 'off', name, pressed ? 'pressed' : 'rest');
  const root = layer('root');
  const label = layer('rootText');
  const { iconSizeToken: _, ...icon } = layer('icon');

  const cap = useMaxFontSizeMultiplier('control', maxFontSizeMultiplier);
  // Follows the label's line height, so that the tab's height grows in step with its text.
  const scale = useComponentFontScale(cap, label.lineHeight ?? label.fontSize);
  // A theme height of 36 at scale 1.3 gives 46.8, rounded to 47. Without a theme height the
  // content decides.
  const height = root.height === undefined ? undefined : Math.round(root.height * scale);
  const underline = variant === 'primary' && selected && reduceMotion ? underlineColor(theme) : undefined;

  // Uses the label's cap, so icon and text stop growing at the same multiplier. Hidden from
  // assistive technology, as the label names the tab.
  const renderIcon = (name: IconSlotProps['icon']) => (
    <IconSlot
      icon={name}
      size="sm"
      maxFontSizeMultiplier={cap}
      style={icon}
      dangerouslySetColor={icon.color}
      aria-hidden
    />
  );

  // Later styles win: the scaled height replaces the theme's, and the caller's `style` has the
  // last word. Plain text gets the label style here, while other children only receive the font
  // cap through the provider and bring their own style.
  return (
    <Pressable
      disabled={disabled}
      onPress={() => setSelectedId(id)}
      onPressIn={() => setPressed(true)}
      onPressOut={() => setPressed(false)}
      onLayout={({ nativeEvent }) => setTabLayout(id, nativeEvent.layout)}
      accessibilityRole="tab"
      aria-selected={selected}
      aria-disabled={disabled}
      {...pressableProps}
      style={[
        root,
        styles.tab,
        // A short label must not make the pill taller than wide.
        { height, minWidth: height },
        // The indicator behind it provides a selected tab's background.
        selected && !reduceMotion && styles.cleared,
        style,
      ]}
    >
      {renderIcon(startIcon)}
      {typeof children === 'string' || typeof children === 'number' ? (
        <PlatformText style={label} maxFontSizeMultiplier={cap}>
          {children}
        </PlatformText>
      ) : (
        <ResolvedControlFontScalingProvider maxFontSizeMultiplier={cap}>
          {children}
        </ResolvedControlFontScalingProvider>
      )}
      {renderIcon(endIcon)}
      {underline && (
        <View pointerEvents="none" aria-hidden style={[styles.underline, { backgroundColor: underline }]} />
      )}
    </Pressable>
  );
});

/**
 * `zIndex` 1 lifts the tab above the indicator's 0. `cleared` also removes the border and shadows,
 * which would otherwise be drawn on top of the indicator.
 */
const styles = StyleSheet.create({
  tab: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    flexShrink: 0,
    zIndex: 1,
    position: 'relative',
  },
  cleared: {
    backgroundColor: 'transparent',
    borderWidth: 0,
    borderColor: 'transparent',
    shadowOpacity: 0,
    elevation: 0,
    boxShadow: '',
  },
  underline: { position: 'absolute', left: 0, right: 0, bottom: 0, height: UNDERLINE_THICKNESS },
});
