/*
 * Shows the privacy and feedback rows and starts their actions. The privacy press is logged and
 * opens the platform's privacy links; the feedback press hands the location state of the current
 * render to `sendFeedback`, which builds the mail. Both actions are asynchronous, and the rows do
 * not wait for them.
 */
import { logTap } from '@/analytics';
import { useLocation } from '@/core/location';
import { useSavedLocations } from '@/core/places';
import { logHandledError } from '@/core/telemetry';
import { useSingleFlight } from '@/core/use-single-flight';
import { useTranslation } from '@/i18n';
import { showPrivacyLinks } from '@packages/platform/privacy';
import { MenuList } from './menu-list';
import { MenuLinkRow } from './menu-row';
import { sendFeedback } from './send-feedback';

function handlePrivacyPress() {
  logTap({
    eventDescription: 'corp_tap',
    moduleName: 'footer',
    linkElement: 'corporate_link',
    linkText: 'privacy',
  });
  // The press handler does not await the promise, so a rejection has to be caught here.
  showPrivacyLinks().catch((error: unknown) =>
    logHandledError(error, { feature: 'preferences', stage: 'privacy-links' }),
  );
}

/** The privacy and feedback rows. */
export function SupportMenu({ disabled }: { disabled: boolean }) {
  const { t } = useTranslation();
  const { currentLocationAccess, locationAccuracy } = useLocation();
  const { savedLocations, selectedWoeid } = useSavedLocations();
  const runExclusively = useSingleFlight();

  // `sendFeedback` handles its own failures, so the result can be dropped with `void`. The saved
  // places are reduced to their `woeid`, which is what the trace filter compares.
  const handleFeedbackPress = () =>
    void runExclusively(() =>
      sendFeedback(t, {
        locationPermission: currentLocationAccess,
        locationAccuracy,
        activeLocationId: selectedWoeid,
        savedLocationIds: savedLocations.map(({ woeid }) => woeid),
      }),
    );

  return (
    <MenuList>
      <MenuLinkRow
        iconName="Lock"
        title={t('preferences.privacyLabel')}
        accessibilityHint={t('preferences.privacyHint')}
        disabled={disabled}
        onPress={handlePrivacyPress}
      />
      <MenuLinkRow
        iconName="PaperPlaneDiagonal"
        title={t('preferences.feedbackLabel')}
        accessibilityHint={t('preferences.feedbackHint')}
        disabled={disabled}
        onPress={handleFeedbackPress}
      />
    </MenuList>
  );
}
