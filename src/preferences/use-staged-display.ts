import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { type DisplayPreference, useDisplayPreference } from '@/core/appearance';

/** An appearance that is previewed as soon as it is picked, and saved however the screen is left. */
export function useStagedDisplay() {
  const {
    enabled,
    initialPreference,
    storedPreference,
    previewedPreference,
    previewPreference,
    revertPreview,
    savePreference,
  } = useDisplayPreference();
  const [choice, setChoice] = useState<DisplayPreference>();
  const isSaved = useRef(false);
  const isChanged = enabled && choice !== undefined && choice !== storedPreference;

  function select(preference: DisplayPreference) {
    isSaved.current = false;
    setChoice(preference);
    previewPreference(preference);
  }

  function save() {
    if (!isChanged || isSaved.current) return;
    isSaved.current = true;
    savePreference(choice);
  }

  // The router has no "beforeRemove" event, but every way out ends in an unmount.
  const settle = useEffectEvent(() => {
    save();
    // If the feature was disabled meanwhile, the provider has already dropped the preview.
    if (enabled && choice && !isSaved.current) revertPreview();
  });
  useEffect(() => () => settle(), []);

  const selected = choice ?? previewedPreference ?? storedPreference ?? initialPreference;
  return { enabled, selected, isChanged, select, save };
}
