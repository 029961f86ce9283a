/*
 * Logs the tap, builds a link under a new share id and presents the share sheet. Errors on the way
 * are reported and come back as an unfinished share.
 */
import type { UnitSystem } from '@/core/units';
import { presentShareSheet, reportShareFailure } from '../present-share-sheet';
import { type ForecastShareContext, logForecastShareTap } from '../share-analytics';
import { bucketShareTime, buildShareUrl, newShareId } from '../share-links';

/**
 * Any other outcome counts as unfinished, which leaves the preview open.
 */
const finishedOutcomes = new Set(['completed', 'copied', 'target_selected']);

type ForecastShare = Omit<ForecastShareContext, 'shareId'> & {
  linkUrl: string;
  title: string;
  unitSystem: UnitSystem;
  openedAtMs: number;
};

/** Shares a card as a link, and resolves with whether the user finished the share. Never rejects. */
export async function shareForecast({ linkUrl, title, unitSystem, openedAtMs, ...shown }: ForecastShare) {
  const { card, background, photoId } = shown;
  logForecastShareTap(card, background);
  // Starts without an id, so that a failure in `newShareId` can still be reported with the card
  // and background.
  let context: ForecastShareContext = shown;
  try {
    const shareId = newShareId();
    context = { ...shown, shareId };
    const url = buildShareUrl({
      linkUrl,
      shareId,
      card,
      unitSystem,
      t: bucketShareTime(openedAtMs),
      photoId,
    });
    // Thrown into the catch below, so a missing link is reported like any other failure.
    if (!url) throw new Error('Share URL could not be built');
    return finishedOutcomes.has(await presentShareSheet({ url, title, shareId, context }));
  } catch (error) {
    reportShareFailure(error, context);
    return false;
  }
}
