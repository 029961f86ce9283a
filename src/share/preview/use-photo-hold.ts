import { useEffect, useState } from 'react';
import type { SharePhotoState } from './use-share-photo';

const PHOTO_DISPLAY_FALLBACK_MS = 1500;

/** Tells whether a requested photo is still on its way to the screen. */
export function usePhotoHold({ photoId, replaced, loading }: SharePhotoState) {
  const [displayedPhotoId, setDisplayedPhotoId] = useState<string | null>(null);

  // An image view that never reports the photo must not keep Share disabled.
  useEffect(() => {
    if (!replaced || loading || !photoId) return;
    const timer = setTimeout(() => setDisplayedPhotoId(photoId), PHOTO_DISPLAY_FALLBACK_MS);
    return () => clearTimeout(timer);
  }, [replaced, loading, photoId]);

  return {
    isPhotoPending: loading || (replaced && photoId !== displayedPhotoId),
    onPhotoDisplay: setDisplayedPhotoId,
  };
}
