import { cloneElement, type ReactElement } from 'react';
import { type StyleProp, View, type ViewStyle } from 'react-native';

export type GradientMask = {
  /** Only the opacity of each colour counts. */
  colors: readonly [string, string, ...string[]];
  /** Where each colour stands along the axis, from 0 to 1. */
  locations: readonly [number, number, ...number[]];
  /** The edge at which the axis starts. */
  from: 'top' | 'bottom';
};

export type MaskedViewProps = {
  mask: GradientMask;
  style?: StyleProp<ViewStyle>;
  /** One view that fills the box. */
  children: ReactElement<{ style?: StyleProp<ViewStyle> }>;
};

/** Uses the gradient as an alpha mask for its child. */
export function MaskedView({ mask, style, children }: MaskedViewProps) {
  const stops = mask.colors.map((color, index) => `${color} ${(mask.locations[index] ?? 1) * 100}%`);
  const maskImage = `linear-gradient(to ${mask.from === 'top' ? 'bottom' : 'top'}, ${stops.join()})`;
  // Masks the child itself: inside a masked parent, `backdrop-filter` cannot see what lies beneath. React Native's
  // style types lack this CSS.
  const masked = [children.props.style, { maskImage } as ViewStyle];
  return <View style={style}>{cloneElement(children, { style: masked })}</View>;
}
