import { createContext, use } from 'react';
import type { RadioProps } from './radio';

/** The state and defaults of a radio group. The provider owns the value. */
type RadioGroup = Pick<RadioProps, 'disabled' | 'hasError' | 'reduceMotion' | 'size' | 'variant'> & {
  value: string;
  setValue: (value: string) => void;
};

export const RadioGroupContext = createContext<RadioGroup | undefined>(undefined);

export const useRadioGroupContext = (): RadioGroup | undefined => use(RadioGroupContext);
