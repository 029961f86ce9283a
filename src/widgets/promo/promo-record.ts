import { config } from '@/core/config';
import { storedRecord } from '@/core/storage/versioned-payload';
import type { WidgetSize } from '../widget-bridge';

const PENDING_PIN_LIFETIME_MS = 24 * 60 * 60_000;

/** The system never says how its pin prompt ended, so a pin is inferred from a higher widget count. */
export type PendingWidgetPin = {
  size: WidgetSize;
  /** The lowest widget count seen before any request of this pending period. */
  placedBefore: number;
  expiresAt: number;
};

/** Times are epoch milliseconds. */
export type PersistedWidgetPromoPayload = {
  dismissedAt?: number;
  pinnedAt?: number;
  pendingPin?: PendingWidgetPin;
};

export const promoRecord = storedRecord<PersistedWidgetPromoPayload>({
  key: config.widgetPromoStorageKey,
  version: config.widgetPromoStorageVersion,
  hasValidFields: () => true,
});

export const canShowWidgetPromo = ({ dismissedAt, pinnedAt }: PersistedWidgetPromoPayload): boolean =>
  !dismissedAt && !pinnedAt;

export const nextPendingPin = (
  previous: PendingWidgetPin | undefined,
  size: WidgetSize,
  placed: number,
): PendingWidgetPin => ({
  size,
  placedBefore: Math.min(placed, previous?.placedBefore ?? placed),
  expiresAt: Date.now() + PENDING_PIN_LIFETIME_MS,
});
