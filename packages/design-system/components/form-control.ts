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
/** The look of a control whose value is not accepted. */
export const errorVariants = { primary: 'alert', secondary: 'alert-secondary' } as const;

export const DISABLED_OPACITY = 0.5;

const lengths = ['width', 'height', 'padding', 'borderRadius'] as const;

/** The measures of a part at the user's text scale, in whole points. */
export function scaledLengths(style: ComponentStyle, scale: number): ComponentStyle {
  if (scale === 1) return {};
  const scaled = lengths.flatMap((length) => {
    const value = style[length];
    return value === undefined ? [] : [[length, Math.round(value * scale)]];
  });
  return Object.fromEntries(scaled);
}

/** Only a text can name a control. */
export const nameOf = (label: unknown): string | undefined => (typeof label === 'string' ? label : undefined);
