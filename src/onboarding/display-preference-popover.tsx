import { type PropsWithChildren, useState } from 'react';
import { useDisplayPreference } from '@/core/appearance';
import { TipHost } from './tip-host';

/** Tells where the appearance can be changed again, right after it has been chosen on the forecast. */
export function DisplayPreferencePopover({ children }: PropsWithChildren) {
  const { showTooltip, dismissTooltip } = useDisplayPreference();
  const [isMounted, setIsMounted] = useState(showTooltip);
  if (showTooltip && !isMounted) setIsMounted(true);
  return (
    <TipHost
      tip="displayPreference"
      isMounted={isMounted}
      isVisible={showTooltip}
      onDismiss={() => {
        if (showTooltip) dismissTooltip();
      }}
      onExited={() => setIsMounted(false)}
    >
      {children}
    </TipHost>
  );
}
