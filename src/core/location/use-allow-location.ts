import { useLocation } from './device-location';
import { showLocationPermissionDialog } from './location-permission-dialog';
import { reportLocationFailure } from './report-failure';

/** What a button does that asks for the location. */
export function useAllowLocation(): () => void {
  const { canAskAgain, requestPermission } = useLocation();
  return () => {
    // The system no longer asks: the dialog leads to its settings.
    if (!canAskAgain) return showLocationPermissionDialog();
    requestPermission().catch((error: unknown) => reportLocationFailure(error, 'permission_request'));
  };
}
