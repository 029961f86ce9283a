import { type PropsWithChildren, useState } from 'react';
import { useDisplayPreference } from '@/core/appearance';
import { TipHost } from './tip-host';

/** Points at the settings button after an appearance was saved from the announcement card. */
export function DisplayPreferencePopover({ children }: PropsWithChildren) {
  const { showTooltip, dismissTooltip } = useDisplayPreference();
  const [mounted, setMounted] = useState(showTooltip);
  if (showTooltip && !mounted) setMounted(true);
  return (
    <TipHost
      tip="displayPreference"
      mounted={mounted}
      visible={showTooltip}
      handleInteractionStart={() => {
        if (showTooltip) dismissTooltip();
        return false;
      }}
      handleExited={() => setMounted(false)}
    >
      {children}
    </TipHost>
  );
}
