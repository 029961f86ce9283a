/*
 * Opens the share sheet and records how the attempt went, in breadcrumbs and in analytics. If
 * `shareLink` rejects, the error goes straight to the caller, and neither the closing breadcrumb
 * nor the close event is logged; `reportShareFailure` logs a failed close instead.
 */
import { addBreadcrumb, logHandledError } from '@/core/telemetry';
import { shareLink, type ShareRequest } from '@packages/platform/share-sheet';
import { logNativeShareSheetClose, type ShareCloseContext } from './share-analytics';
import type { ShareId } from './share-types';

type Share = ShareRequest & { shareId: ShareId; alertId?: string; context: ShareCloseContext };

/** Shows the system's share sheet, logs how it closed, and resolves with that outcome. */
export async function presentShareSheet({ url, title, shareId, alertId, context }: Share): Promise<string> {
  addBreadcrumb(`share sheet open share_id=${shareId}${alertId ? ` alert_id=${alertId}` : ''}`);
  const { outcome, destination } = await shareLink({ url, title });
  addBreadcrumb(
    `share sheet closed share_id=${shareId} outcome=${outcome} destination=${destination || '-'}`,
  );
  logNativeShareSheetClose(destination, outcome, context);
  return outcome;
}

/**
 * Without a context the close event is skipped, but the error is still logged.
 */
export function reportShareFailure(error: unknown, context: ShareCloseContext | undefined) {
  if (context) logNativeShareSheetClose(null, 'failed', context);
  logHandledError(error, { feature: 'share', stage: 'sheet' });
}
