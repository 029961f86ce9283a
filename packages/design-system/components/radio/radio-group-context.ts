import { createContext, use } from 'react';
import type { RadioProps } from './radio';

/** What the radios of a group share. Whoever provides it holds the group's value. */
type RadioGroup = Pick<RadioProps, 'disabled' | 'hasError' | 'reduceMotion' | 'size' | 'variant'> & {
  value: string;
  setValue: (value: string) => void;
};

export const RadioGroupContext = createContext<RadioGroup | undefined>(undefined);

export const useRadioGroupContext = (): RadioGroup | undefined => use(RadioGroupContext);
