/*
 * Decides whether the announcement appears, and connects its view to the preference store and
 * analytics. The outer component checks the store's flag and the widget promotion; only then does
 * the inner one mount, register its layout and handle previews and saving.
 */
import { logDisplayAnnouncementSaveTap, useModulePositionLayout } from '@/analytics';
import { useDisplayPreference } from '@/core/appearance';
import { useFeatures } from '@/core/features';
import { useWidgetPromo } from '@/widgets';
import { Box } from '@packages/design-system';
import { ANNOUNCEMENT_MODULE_NAME, DisplayAnnouncementCardView } from './display-announcement-card-view';

/** Invites the user to choose an appearance, until one is saved. */
export function DisplayAnnouncementCard() {
  const { showAnnouncement } = useDisplayPreference();
  const yieldsToPromo = useYieldsToWidgetPromo();
  return showAnnouncement && !yieldsToPromo && <Announcement />;
}

/** One invitation per launch: true for as long as the widget promotion might still appear. */
function useYieldsToWidgetPromo(): boolean {
  const { androidWidgetPromo } = useFeatures();
  const { isHydrated, canShowAtLaunch, isPinCapabilityResolved, canPin } = useWidgetPromo();
  // Returns only after both hooks have run, since their order must not change between renders.
  if (!androidWidgetPromo) return false;
  // Before hydration the other fields are not consulted. Afterwards, a promotion that may show but
  // has resolved `canPin` to false gives `false || (true && (false || false))`, so the card
  // appears.
  return !isHydrated || (canShowAtLaunch && (!isPinCapabilityResolved || canPin));
}

function Announcement() {
  const {
    initialPreference,
    storedPreference,
    previewedPreference,
    previewPreference,
    saveAnnouncementPreference,
  } = useDisplayPreference();
  const registerLayout = useModulePositionLayout(ANNOUNCEMENT_MODULE_NAME);
  // The latest preview wins over the stored choice, and that over the initial one. Saving without
  // a tap therefore stores the option shown as selected.
  const selectedPreference = previewedPreference ?? storedPreference ?? initialPreference;

  function save() {
    logDisplayAnnouncementSaveTap(selectedPreference);
    saveAnnouncementPreference(selectedPreference);
  }

  return (
    <Box onLayout={registerLayout}>
      <DisplayAnnouncementCardView
        selectedPreference={selectedPreference}
        onSelect={previewPreference}
        onSave={save}
      />
    </Box>
  );
}
