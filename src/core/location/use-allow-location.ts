import { useLocation } from './device-location';
import { showLocationPermissionDialog } from './location-permission-dialog';
import { reportLocationFailure } from './report-failure';

/** The press handler of the "Allow location" buttons. */
export function useAllowLocation(): () => void {
  const { canAskAgain, requestPermission } = useLocation();
  return () => {
    if (!canAskAgain) return showLocationPermissionDialog();
    requestPermission().catch((error: unknown) => reportLocationFailure(error, 'permission_request'));
  };
}
