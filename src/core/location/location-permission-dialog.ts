import { i18n } from '@/i18n';
import { showAlert } from '@packages/platform/alert';
import { openAppSettings } from '@packages/platform/system';
import { reportLocationFailure } from './report-failure';

/** Leads to the app settings, for when the system no longer shows its permission prompt. */
export function showLocationPermissionDialog(): void {
  showAlert({
    title: i18n.t('forecast.locationPermission.title'),
    message: i18n.t('forecast.locationPermission.bodyAndroid'),
    buttons: [
      { text: i18n.t('forecast.locationPermission.cancel'), style: 'cancel' },
      {
        text: i18n.t('forecast.locationPermission.openSettings'),
        onPress: () =>
          void openAppSettings().catch((error: unknown) => reportLocationFailure(error, 'open_settings')),
      },
    ],
  });
}
