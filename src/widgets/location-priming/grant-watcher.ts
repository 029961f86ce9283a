import { useEffect } from 'react';
import { useLocation } from '@/core/location';
import { reloadTimelines } from '../widget-bridge';
import { reportPrimingFailure, trackWidgetLocationPriming } from './priming-analytics';
import { useWidgetLocationPriming } from './widget-location-priming';

/** Notices a grant made in the system settings: the location provider reads the permissions again on each return. */
export function useWidgetLocationGrantWatcher() {
  const { sentToSettings, clearSentToSettings } = useWidgetLocationPriming();
  const { currentLocationAccess } = useLocation();
  const isGranted = sentToSettings && currentLocationAccess === 'always';

  useEffect(() => {
    if (!isGranted) return;
    clearSentToSettings();
    trackWidgetLocationPriming('returned_granted');
    reloadTimelines().catch((error: unknown) => reportPrimingFailure(error, 'reload_after_settings_grant'));
  }, [isGranted, clearSentToSettings]);
}
