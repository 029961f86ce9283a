import { Share } from 'react-native';
import { getAppState, onAppStateChange } from './app-state';
import { findNativeModule } from './native-module';
import type { ShareRequest, ShareSheetResult } from './share-sheet';

/** How long the system's dialog gets to pause the application. Split screen and some devices never do. */
const PAUSE_GRACE_MS = 1000;

const sheet = findNativeModule('ShareSheet');

const untilInFront = () =>
  new Promise<void>((resolve) => {
    const timer = setTimeout(settleIfInFront, PAUSE_GRACE_MS);
    const unsubscribe = onAppStateChange(settleIfInFront);
    function settleIfInFront() {
      if (getAppState() !== 'active') return;
      clearTimeout(timer);
      unsubscribe();
      resolve();
    }
  });

/**
 * On Android, `Share.share` drops `url` and resolves with "sharedAction" as soon as the dialog has been started,
 * whatever the user goes on to do.
 */
async function shareThroughReactNative({ url, title }: ShareRequest): Promise<ShareSheetResult> {
  await Share.share({ message: url, title }, { dialogTitle: title });
  await untilInFront();
  return { outcome: 'unknown', destination: null };
}

export const isShareSheetAvailable = (): boolean => true;

export const shareLink = async (request: ShareRequest): Promise<ShareSheetResult> =>
  sheet?.shareLink ? sheet.shareLink(request) : shareThroughReactNative(request);
