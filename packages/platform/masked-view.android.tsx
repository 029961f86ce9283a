import MaskedViewClass from '@react-native-masked-view/masked-view';
import { LinearGradient } from 'expo-linear-gradient';
import type { ComponentType, ReactElement } from 'react';
import { StyleSheet, type ViewProps } from 'react-native';
import type { MaskedViewProps } from './masked-view';

// The library's own types describe a class that React no longer accepts as a component.
const PhoneMaskedView = MaskedViewClass as unknown as ComponentType<
  ViewProps & { maskElement: ReactElement }
>;

const axes = {
  top: { start: { x: 0, y: 0 }, end: { x: 0, y: 1 } },
  bottom: { start: { x: 0, y: 1 }, end: { x: 0, y: 0 } },
};

export function MaskedView({ mask, style, children }: MaskedViewProps) {
  const { colors, locations, from } = mask;
  return (
    <PhoneMaskedView
      style={style}
      maskElement={
        <LinearGradient
          colors={colors}
          locations={locations}
          {...axes[from]}
          style={StyleSheet.absoluteFill}
        />
      }
    >
      {children}
    </PhoneMaskedView>
  );
}
