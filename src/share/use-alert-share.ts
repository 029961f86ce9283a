/*
 * Turns an alert into a press handler that logs the tap, builds the link and opens the share
 * sheet. One share id runs through all three steps, so the tap, the link and the closing event can
 * be matched. Failures end in a report and do not reach the caller.
 */
import { logAlertShareTap } from '@/analytics';
import { useSingleFlight } from '@/core/use-single-flight';
import { useTranslation } from '@/i18n';
import { presentShareSheet, reportShareFailure } from './present-share-sheet';
import type { ShareCloseContext } from './share-analytics';
import { buildAlertShareUrl, newShareId } from './share-links';
import { useIsSharingAvailable } from './use-is-sharing-available';
import { getLinkUrl, type SharePlace } from './use-share-place';

type AlertShare = { linkUrl: string; title: string; alertId: string; alertType: string };

async function shareAlert({ linkUrl, title, alertId, alertType }: AlertShare) {
  // Declared outside the `try` so that the report can name the share. It stays undefined if
  // creating the id is what failed.
  let context: ShareCloseContext | undefined;
  try {
    const shareId = newShareId();
    context = { alertShareId: shareId };
    logAlertShareTap(alertType, shareId);
    const url = buildAlertShareUrl({ linkUrl, shareId, alertId });
    await presentShareSheet({ url, title, shareId, alertId, context });
  } catch (error) {
    reportShareFailure(error, context);
  }
}

/** A handler that sends an alert's link straight to the share sheet, or null when the alert cannot be shared. */
export function useAlertShare(
  location: Pick<SharePlace, 'name' | 'links'> | null | undefined,
  alertId: string | undefined,
  alertType: string | undefined,
): (() => void) | null {
  const { t } = useTranslation();
  const isAvailable = useIsSharingAvailable();
  const runExclusively = useSingleFlight();
  const linkUrl = getLinkUrl(location);
  // Comes after the hook calls, which must run in the same order on every render.
  if (!isAvailable || !linkUrl || !alertId || !alertType) return null;

  const title = t('forecast.shareTitle', { location: location?.name ?? '' });
  // The promise can be dropped because `shareAlert` catches the errors of its own steps.
  return () => void runExclusively(() => shareAlert({ linkUrl, title, alertId, alertType }));
}
