import { startTransition, useEffect, useEffectEvent, useState } from 'react';
import { type UnitSystem, useUnitsPreference } from '@/core/units';

/** A unit system that takes effect only on `apply`. `onApplied` runs once the forecast has been refetched in it. */
export function useStagedUnits(onApplied: () => void) {
  const { pendingUnitSystem, resolvedUnitSystem, setUnitSystem } = useUnitsPreference();
  const [selected, select] = useState(resolvedUnitSystem);
  const [target, setTarget] = useState<UnitSystem>();

  const [lastResolved, setLastResolved] = useState(resolvedUnitSystem);
  if (lastResolved !== resolvedUnitSystem) {
    setLastResolved(resolvedUnitSystem);
    select(resolvedUnitSystem);
  }

  useEffect(() => {
    if (!target) return;
    // The change re-renders the whole forecast: let the spinner paint first.
    const frame = requestAnimationFrame(() => startTransition(() => setUnitSystem(target)));
    return () => cancelAnimationFrame(frame);
  }, [target, setUnitSystem]);

  const isApplied = target === resolvedUnitSystem && !pendingUnitSystem;
  const notifyApplied = useEffectEvent(onApplied);
  useEffect(() => {
    if (isApplied) notifyApplied();
  }, [isApplied]);

  const isChanged = selected !== resolvedUnitSystem;
  const isApplying = target !== undefined;
  return {
    selected,
    isChanged,
    isApplying,
    canApply: isChanged && !pendingUnitSystem && !isApplying,
    select,
    apply: () => setTarget(selected),
  };
}
