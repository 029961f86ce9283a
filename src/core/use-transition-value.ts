import { startTransition, useEffect, useState } from 'react';

/**
 * Follows `value` in a transition, so that what depends on it renders in slices. Not `useDeferredValue`: within a
 * deferred render React ignores the initial value of nested deferred values, and renders their content at once.
 */
export function useTransitionValue(value: boolean, initialValue = value): boolean {
  const [current, setCurrent] = useState(initialValue);
  useEffect(() => {
    if (current !== value) startTransition(() => setCurrent(value));
  }, [current, value]);
  return current;
}
