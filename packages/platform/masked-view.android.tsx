/*
 * Masks its children with a native gradient view, where the browser uses a CSS mask. The edge
 * named by `from` selects the axis props that are spread into the gradient.
 */
import MaskedViewClass from '@react-native-masked-view/masked-view';
import type { ComponentType, ReactElement } from 'react';
import { StyleSheet, type ViewProps } from 'react-native';
import { gradientAxes, GradientView } from './gradient-view';
import type { MaskedViewProps } from './masked-view';

// The library's own types describe a class that React no longer accepts as a component.
const PhoneMaskedView = MaskedViewClass as unknown as ComponentType<
  ViewProps & { maskElement: ReactElement }
>;

/**
 * The mask element has no content to give it a size, so it is stretched over the box by absolute
 * fill.
 */
export function MaskedView({ mask, style, children }: MaskedViewProps) {
  const { colors, locations, from } = mask;
  return (
    <PhoneMaskedView
      style={style}
      maskElement={
        <GradientView
          colors={colors}
          locations={locations}
          {...gradientAxes[from]}
          style={StyleSheet.absoluteFill}
        />
      }
    >
      {children}
    </PhoneMaskedView>
  );
}
