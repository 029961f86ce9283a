import type { ReactNode } from 'react';
import type { PressableProps } from '../primitives/pressable';
import type { ComponentStyle } from '../theme/component-records';

export type LabelPosition = 'start' | 'end';

/** The props that `Checkbox`, `Radio` and `Switch` share. */
export type FormControlProps = Omit<PressableProps, 'children' | 'disabled' | 'style'> & {
  label?: ReactNode;
  disabled?: boolean;
  required?: boolean;
  reduceMotion?: boolean;
  maxFontSizeMultiplier?: number;
};
/** The variant that replaces each one while `hasError` is set. */
export const errorVariants = { primary: 'alert', secondary: 'alert-secondary' } as const;

export const DISABLED_OPACITY = 0.5;

const lengths = ['width', 'height', 'padding', 'borderRadius'] as const;

/** A style's lengths at a font scale, rounded to whole points. */
export function scaledLengths(style: ComponentStyle, scale: number): ComponentStyle {
  if (scale === 1) return {};
  const scaled = lengths.flatMap((length) => {
    const value = style[length];
    return value === undefined ? [] : [[length, Math.round(value * scale)]];
  });
  return Object.fromEntries(scaled);
}

/** Only a string label can serve as the accessibility label. */
export const accessibleLabelOf = (label: unknown): string | undefined =>
  typeof label === 'string' ? label : undefined;
