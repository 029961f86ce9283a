import { type PropsWithChildren, useEffect, useRef } from 'react';
import {
  type AccessibilityActionEvent,
  type HostInstance,
  type KeyDownEvent,
  type LayoutChangeEvent,
  type StyleProp,
  View,
  type ViewStyle,
} from 'react-native';
import { describeView } from '@packages/platform/accessibility';

type AdjustableChartProps = PropsWithChildren<{
  accessibilityLabel?: string;
  accessibilityHint?: string;
  /** The screen reader text of the selected column. */
  valueText?: string;
  /** The selected column; -1 for none. */
  selectedIndex: number;
  count: number;
  /** Selects the next or the previous column. */
  onStep: (step: 1 | -1) => void;
  /** What a screen reader calls the two steps, in place of its own words. */
  incrementLabel?: string;
  decrementLabel?: string;
  onLayout?: (event: LayoutChangeEvent) => void;
  style?: StyleProp<ViewStyle>;
}>;

const toAction = (name: string, label?: string) => (label ? { name, label } : { name });
const actionSteps: Record<string, 1 | -1> = { increment: 1, decrement: -1 };
const keySteps: Record<string, 1 | -1> = { ArrowRight: 1, ArrowUp: 1, ArrowLeft: -1, ArrowDown: -1 };

/** Exposes a chart as one slider: screen reader actions and arrow keys step through its columns. */
export function AdjustableChart({
  valueText,
  selectedIndex,
  count,
  onStep,
  incrementLabel,
  decrementLabel,
  children,
  ...viewProps
}: AdjustableChartProps) {
  const view = useRef<HostInstance>(null);
  const { accessibilityHint } = viewProps;
  useEffect(() => describeView(view.current, accessibilityHint), [accessibilityHint]);

  const stepBy = (step: 1 | -1 | undefined) => step && onStep(step);
  return (
    <View
      ref={view}
      {...viewProps}
      {...browserRange(selectedIndex, count)}
      accessible
      tabIndex={0}
      accessibilityRole="adjustable"
      aria-valuetext={valueText}
      accessibilityActions={[toAction('increment', incrementLabel), toAction('decrement', decrementLabel)]}
      onAccessibilityAction={({ nativeEvent }: AccessibilityActionEvent) =>
        stepBy(actionSteps[nativeEvent.actionName])
      }
      onKeyDown={(event: KeyDownEvent) => {
        const step = keySteps[event.nativeEvent.key];
        if (step) event.preventDefault();
        stepBy(step);
      }}
    >
      {children}
    </View>
  );
}

/**
 * An ARIA slider needs a numeric value. Android ignores these prop names; given `aria-valuenow`, TalkBack would read a
 * percentage.
 */
const browserRange = (selectedIndex: number, count: number): object => ({
  accessibilityValueMin: 0,
  accessibilityValueMax: count,
  accessibilityValueNow: selectedIndex + 1,
});
