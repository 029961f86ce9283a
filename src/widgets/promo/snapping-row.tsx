import { type ComponentRef, type ReactElement, useRef } from 'react';
import { type FocusEvent, ScrollView, type StyleProp, View, type ViewStyle } from 'react-native';
import { useReduceMotion } from '@packages/platform/accessibility';

export type SnappingRowProps = {
  /** One scroll offset per child. */
  snapToOffsets: number[];
  contentContainerStyle: StyleProp<ViewStyle>;
  children: ReactElement[];
};

// In a browser an event's target is its element.
const cameByKeyboard = ({ target }: FocusEvent) => (target as unknown as Element).matches(':focus-visible');

/**
 * react-native-web ignores `snapToOffsets`. CSS snapping to the centre stops at the same offsets, as the browser clamps
 * it to the ends of the row. A mouse cannot drag the row, so a click on a child scrolls to it, and so does the Tab key.
 */
export function SnappingRow({ snapToOffsets, contentContainerStyle, children }: SnappingRowProps) {
  const row = useRef<ComponentRef<typeof ScrollView>>(null);
  const animated = !useReduceMotion();
  const scrollToChild = (index: number) => row.current?.scrollTo({ x: snapToOffsets[index], animated });

  return (
    <ScrollView
      ref={row}
      horizontal
      showsHorizontalScrollIndicator={false}
      style={snapping}
      contentContainerStyle={contentContainerStyle}
    >
      {children.map((child, index) => (
        <View
          key={child.key}
          style={snapTarget}
          onClick={() => scrollToChild(index)}
          onFocus={(event) => {
            if (cameByKeyboard(event)) scrollToChild(index);
          }}
        >
          {child}
        </View>
      ))}
    </ScrollView>
  );
}

const snapping = { scrollSnapType: 'x mandatory' } as ViewStyle;
const snapTarget = { flexDirection: 'row', scrollSnapAlign: 'center' } as ViewStyle;
