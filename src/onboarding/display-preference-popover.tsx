import { type PropsWithChildren, useState } from 'react';
import { useDisplayPreference } from '@/core/appearance';
import { TipHost } from './tip-host';

/** Tells where the appearance can be changed again, right after it has been chosen on the forecast. */
export function DisplayPreferencePopover({ children }: PropsWithChildren) {
  const { showTooltip, dismissTooltip } = useDisplayPreference();
  const [mounted, setMounted] = useState(showTooltip);
  if (showTooltip && !mounted) setMounted(true);
  return (
    <TipHost
      tip="displayPreference"
      mounted={mounted}
      visible={showTooltip}
      dismiss={() => {
        if (showTooltip) dismissTooltip();
      }}
      handleExited={() => setMounted(false)}
    >
      {children}
    </TipHost>
  );
}
