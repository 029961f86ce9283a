/*
 * Draws a round dot in the colour that `SEVERITY_TIER_COLORS` holds for the tier; `size` sets
 * width and height, 8 by default.
 */
import type { SeverityTier } from '@/notifications/notification-preferences-record';
import { SEVERITY_TIER_COLORS } from '@/weather/alerts/severity-colors';
import { Box } from '@packages/design-system';

export function SeverityDot({ severity, size = 8 }: { severity: SeverityTier; size?: number }) {
  return (
    <Box
      width={size}
      height={size}
      borderRadius="full"
      dangerouslySetBackgroundColor={SEVERITY_TIER_COLORS[severity]}
    />
  );
}
