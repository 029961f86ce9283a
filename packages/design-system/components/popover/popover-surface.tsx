/*
 * Draws the panel with its scrolling content, optional close button and arrow. Position and
 * animation come in as props, and the measured content size goes back out through `onMeasure`,
 * from which the parent calculates the next position. Size limits affect the panel around the
 * scroll view and not the content that is measured, so limiting the panel does not feed back into
 * its natural height.
 */
import type { ComponentProps, ReactNode } from 'react';
import { ScrollView, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Animated, { type AnimatedStyle } from 'react-native-reanimated';
import Svg, { Path } from 'react-native-svg';
import { Box } from '../../primitives/box';
import { HStack } from '../../primitives/stacks';
import { componentStyle } from '../../theme/component-style';
import { useTheme } from '../../theme/theme-runtime';
import type { ThemeTokens } from '../../theme/themes';
import { IconButton } from '../icon-button/icon-button';
import type { AnchoredPosition, Size } from './anchored-position';
import { usePopoverContext } from './popover-context';

/**
 * `maxWidth` and `maxHeight` are the caller's own limits; they apply together with those that
 * follow from the position.
 */
export type PanelProps = Omit<ComponentProps<typeof View>, 'style'> & {
  children?: ReactNode;
  maxWidth?: number;
  maxHeight?: number;
  style?: StyleProp<ViewStyle>;
};

type Props = PanelProps & {
  position: AnchoredPosition;
  animatedStyle: AnimatedStyle<ViewStyle>;
  arrowWidth: number;
  arrowHeight: number;
  /** Reports the panel's size without a height limit. */
  onMeasure: (size: Size) => void;
};

/**
 * Gives Infinity if neither value is set. The finite checks below then leave the limit out of the
 * style.
 */
const smaller = (a: number | undefined, b: number | undefined) => Math.min(a ?? Infinity, b ?? Infinity);

const popoverStyles = (theme: ThemeTokens) =>
  componentStyle(theme, 'popover/size/default/root/rest', 'popover/variant/default/root/rest');

export function PopoverSurface({
  position,
  animatedStyle,
  arrowWidth,
  arrowHeight,
  onMeasure,
  maxWidth,
  maxHeight,
  style,
  children,
  ...viewProps
}: Props) {
  // The close button calls `setOpen` directly, so it works even when `dismissible` is false.
  const { hideArrow, hideDismissButton, closeAccessibilityLabel, setOpen } = usePopoverContext();
  const theme = useTheme();
  // Padding and gap go to the scroll view's content, so the padding scrolls along and is included
  // in the measured size.
  const { padding, gap, ...panel } = popoverStyles(theme);
  // The scroll view lies inside the border, so both borders are added to its content size: with a
  // border of 1, content of 200 by 100 is reported as 202 by 102.
  const { borderWidth = 0 } = panel;
  const widthLimit = smaller(maxWidth, position.maxWidth);
  // The stricter limit wins: a `maxHeight` of 400 with 158 points of room gives 158, and the rest
  // of the content scrolls.
  const heightLimit = smaller(maxHeight, position.maxHeight);
  // Positioning and animation each set a `transform`, and on a single view one would replace the
  // other, hence two nested views. The arrow is a sibling of the panel, because the panel's hidden
  // overflow would clip it. The caller's `style` comes last and can override the theme and the
  // limits.
  return (
    <View style={[styles.anchor, position.contentStyle]}>
      <Animated.View style={animatedStyle}>
        <View
          role={viewProps.accessibilityRole ? undefined : 'group'}
          {...viewProps}
          style={[
            styles.panel,
            panel,
            Number.isFinite(widthLimit) && { maxWidth: widthLimit },
            Number.isFinite(heightLimit) && { maxHeight: heightLimit },
            style,
          ]}
        >
          <ScrollView
            contentContainerStyle={{ padding, gap }}
            onContentSizeChange={(width, height) =>
              onMeasure({ width: width + 2 * borderWidth, height: height + 2 * borderWidth })
            }
          >
            {hideDismissButton ? (
              children
            ) : (
              <HStack gap="2" alignItems="flex-start">
                <Box flex="1" style={{ gap }}>
                  {children}
                </Box>
                <IconButton
                  name="Cross"
                  variant="tertiary"
                  size="xs"
                  accessibilityLabel={closeAccessibilityLabel}
                  onPress={() => setOpen(false)}
                />
              </HStack>
            )}
          </ScrollView>
        </View>
        {!hideArrow && (
          <View aria-hidden style={[styles.arrow, position.arrowStyle]}>
            <Arrow
              width={arrowWidth}
              height={arrowHeight}
              fill={panel.backgroundColor}
              stroke={panel.borderColor}
            />
          </View>
        )}
      </Animated.View>
    </View>
  );
}

type ArrowProps = { width: number; height: number; fill?: string; stroke?: string };

/** Points up; its lower edge is open, where it meets the panel. */
const Arrow = ({ width, height, fill, stroke }: ArrowProps) => (
  <Svg width={width} height={height}>
    <Path
      d={`M0 ${height} L${width / 2} 1 L${width} ${height}`}
      fill={fill}
      stroke={stroke}
      strokeLinejoin="round"
    />
  </Svg>
);

/**
 * Anchor and arrow start at the top left corner because their transforms count from there. The
 * `zIndex` keeps the panel above the dismissing pressable, which is rendered after it and fills
 * the layer.
 */
const styles = StyleSheet.create({
  anchor: { position: 'absolute', top: 0, left: 0, zIndex: 1 },
  panel: { overflow: 'hidden' },
  arrow: { position: 'absolute', top: 0, left: 0 },
});
