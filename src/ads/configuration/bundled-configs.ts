/*
 * Picks the store or debug document once, at module load, and separates the iOS identity features,
 * which have a remote parameter of their own.
 */
import { IS_STORE_BUILD } from '../ad-config';
import { debugDocument, storeDocument } from './shipped-documents';

const { provenance, android, ios } = IS_STORE_BUILD ? storeDocument : debugDocument;
const { zamFeatures, ...iosSdk } = ios;

export const BUNDLED_CONFIGS = { android: { ...android }, ios: iosSdk, zamFeatures };

export const BUNDLED_SOURCES = {
  android: provenance.android.sourceBlobSha,
  ios: provenance.ios.pxsdk.sourceBlobSha,
  zamFeatures: provenance.ios.zam.sourceBlobSha,
};
