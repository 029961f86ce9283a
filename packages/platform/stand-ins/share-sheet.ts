import { simulateNativeCall } from '../browser-phone';
import type { ShareRequest, ShareSheetResult, ShareSheetModule } from '../share-sheet';

/** The browser's own share dialog, or else the clipboard. */
async function shareInBrowser({ url, title }: ShareRequest): Promise<ShareSheetResult> {
  const { clipboard } = navigator;
  if (!('share' in navigator)) {
    await clipboard.writeText(url);
    return { outcome: 'copied', destination: null };
  }
  try {
    await navigator.share({ url, title });
    return { outcome: 'completed', destination: null };
  } catch (error) {
    if (error instanceof DOMException && error.name === 'AbortError')
      return { outcome: 'dismissed', destination: null };
    throw error;
  }
}

export const createShareSheetStandIn = (): ShareSheetModule => ({
  shareLink: (request) =>
    simulateNativeCall('share-sheet', 'shareLink', request, () => shareInBrowser(request)),
});
