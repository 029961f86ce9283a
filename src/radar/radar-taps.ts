/*
 * Logs taps on the radar map: the caller names a tap, and its own event fields are merged with the
 * fields that all radar taps share.
 */
import { logTap } from '@/analytics';

const taps = {
  open: { eventDescription: 'fullscreen_tap', linkText: 'open-fullscreen' },
  close: { eventDescription: 'close_tap', linkText: 'exit-fullscreen' },
  drag: { eventDescription: 'drag_tap', linkText: 'map-drag' },
  zoom: { eventDescription: 'zoom_tap', linkText: 'map-zoom' },
} as const;

export const logRadarTap = (tap: keyof typeof taps) =>
  logTap({
    ...taps[tap],
    moduleName: 'map',
    linkElement: 'map',
    customParams: { zLinkElementType: 'fullscreen' },
  });
