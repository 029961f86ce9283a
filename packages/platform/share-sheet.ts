import { findNativeModule } from './native-module';

export type ShareRequest = { url: string; title: string };
export type ShareSheetResult = {
  /** "completed", "copied" and "target_selected" mean that something was shared. */
  outcome: string;
  destination: string | null;
};

export type ShareSheetModule = { shareLink: (request: ShareRequest) => Promise<ShareSheetResult> };

const sheet = findNativeModule('ShareSheet');

export const isShareSheetAvailable = (): boolean => sheet !== null;

/** Settles when the sheet has closed. */
export const shareLink = async (request: ShareRequest): Promise<ShareSheetResult> =>
  (await sheet?.shareLink?.(request)) ?? { outcome: 'unknown', destination: null };
