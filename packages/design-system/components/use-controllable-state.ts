/*
 * Keeps a value owned by either the caller or the hook, and returns it with its setter.
 */
import { useState } from 'react';

type ControllableState<Value> = {
  /** Makes the state controlled: the setter then only calls `onChange`. */
  value: Value | undefined;
  defaultValue: Value;
  onChange?: (value: Value) => void;
};

export function useControllableState<Value>({ value, defaultValue, onChange }: ControllableState<Value>) {
  const isControlled = value !== undefined;
  const [ownValue, setOwnValue] = useState(() => (isControlled ? value : defaultValue));
  const setValue = (next: Value) => {
    // Wrapped because React would call a `next` that is itself a function as an updater.
    if (!isControlled) setOwnValue(() => next);
    onChange?.(next);
  };
  return [isControlled ? value : ownValue, setValue] as const;
}
