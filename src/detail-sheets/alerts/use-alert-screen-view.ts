import { getLocationScreenView, type ScreenViewOptions, useScreenView } from '@/analytics';
import type { AlertSheetQuery } from './use-alert-sheet-query';

/** Logs the screen view of an alert sheet once the place's identity, which it reports, has loaded. */
export function useAlertScreenView(
  { location, locationLoading, queryInput, isAmbientFallback }: AlertSheetQuery,
  { enabled = true, ...view }: Pick<ScreenViewOptions, 'name' | 'screenName' | 'pageContentUUID' | 'enabled'>,
) {
  useScreenView({
    ...view,
    ...getLocationScreenView(location, queryInput, isAmbientFallback),
    pageTypeDetail: 'alert',
    enabled: enabled && !locationLoading,
  });
}
