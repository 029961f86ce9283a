/*
 * Builds the links that people share. A forecast link carries a token describing the card, checked
 * as a whole before use, while an alert link carries an alert id. Both go through one text edit
 * that swaps the host and adds the share id and attribution to the place's own link. Times must be
 * bucketed beforehand, because a token is refused for any other time.
 */
import type { UnitSystem } from '@/core/units';
import { isShareAlertId, SHARE_ALERT_PARAM } from '@/links';
import { getBuildExtras } from '@packages/platform/build-extras';
import { getRandomBytes } from '@packages/platform/random-bytes';
import type { ShareCardType, ShareId, ShareUnit } from './share-types';

export const SHARE_TEMPLATE_VERSION = 2;
export const SHARE_TIME_BUCKET_SECONDS = 600;

/** Tells the web page which card to render: "version.card.unit.time.photo". */
export type SharePhotoToken = string;

/**
 * Final gate for the joined token. It also catches what the types cannot, such as a version of 0
 * or an unknown unit, which joins as an empty part.
 */
const TOKEN = /^[1-9]\d*\.(today|5day)\.(imperial|metric|uk)\.\d{10}\.([0-9a-f]{16}|none)$/;

const shareUnits: Record<UnitSystem, ShareUnit> = { IMPERIAL: 'imperial', METRIC: 'metric', UK_HYBRID: 'uk' };

/**
 * Spread last in `buildLink`, so these values win over a parameter of the same name.
 */
const attribution = {
  source: 'share',
  utm_source: 'zarvo-weather-app',
  utm_medium: 'share',
  utm_campaign: 'share-the-weather',
};

/** 16 random bytes as unpadded base64url. */
export const newShareId = (randomBytes: (count: number) => Uint8Array = getRandomBytes): ShareId =>
  btoa(String.fromCharCode(...randomBytes(16)))
    .replace(/\+/g, '-')
    .replace(/\//g, '_')
    .replace(/=+$/, '');

/**
 * For example, 1776179999999 ms becomes 1776179999 s, and taking off the remainder of 599 gives
 * 1776179400.
 */
export function bucketShareTime(epochMilliseconds: number): number {
  const seconds = Math.trunc(epochMilliseconds / 1000);
  return seconds - (seconds % SHARE_TIME_BUCKET_SECONDS);
}

export const toShareUnit = (unitSystem: UnitSystem): ShareUnit | undefined => shareUnits[unitSystem];

/**
 * Lower case only, in line with the photo part of `TOKEN`.
 */
export const isSharePhotoId = (value: unknown): value is string =>
  typeof value === 'string' && /^[0-9a-f]{16}$/.test(value);

type SharedCard = {
  card: ShareCardType;
  unitSystem: UnitSystem;
  /** From `bucketShareTime`. */
  t: number;
  photoId?: string | null;
  version?: number;
};

export function buildSharePhoto({
  card,
  unitSystem,
  t,
  photoId,
  version = SHARE_TEMPLATE_VERSION,
}: SharedCard): SharePhotoToken | null {
  // Refuses an unbucketed time instead of rounding it, so a caller that skipped `bucketShareTime`
  // gets no link.
  if (t % SHARE_TIME_BUCKET_SECONDS !== 0) return null;
  // An unusable photo id costs the link its photo, not its existence.
  const token = [version, card, toShareUnit(unitSystem), t, isSharePhotoId(photoId) ? photoId : 'none'].join(
    '.',
  );
  return TOKEN.test(token) ? token : null;
}

/** Edits the text: re-serialising through `URL` would normalise parts that the service chose. */
function buildLink(linkUrl: string, params: Record<string, string>, hostOverride?: string): string {
  // With `??` an empty override is kept, and being falsy it then leaves the link's host alone.
  // `||` would fall through to the build's host.
  const host = hostOverride ?? getBuildExtras().shareHost;
  const link =
    typeof host === 'string' && host
      ? linkUrl.replace(/^(https?:\/\/)[^/?#]*/i, (_, scheme: string) => scheme + host)
      : linkUrl;
  // Values are encoded but keys are not, so keys must already be fit for a URL.
  const query = Object.entries({ ...params, ...attribution })
    .map(([key, value]) => `${key}=${encodeURIComponent(value)}`)
    .join('&');
  // Before the fragment, which never reaches a server.
  return link.replace(/^[^#]*/, (address) => `${address}${address.includes('?') ? '&' : '?'}${query}`);
}

type LinkOptions = {
  shareId: ShareId;
  /** Overrides the build's share host. An empty one keeps the host of the place's link. */
  shareHost?: string;
};

export function buildShareUrl({
  linkUrl,
  shareId,
  shareHost,
  ...card
}: LinkOptions & SharedCard & { linkUrl?: string | null }): string | null {
  // The rest object holds just the card fields, so an omitted `version` still gets its default.
  const token = buildSharePhoto(card);
  return linkUrl && token ? buildLink(linkUrl, { share_photo: token, share_id: shareId }, shareHost) : null;
}

/** Without a valid alert id the link still opens the place. */
export function buildAlertShareUrl({
  linkUrl,
  shareId,
  alertId,
  shareHost,
}: LinkOptions & { linkUrl: string; alertId: string }): string {
  const params = { share_id: shareId, ...(isShareAlertId(alertId) && { [SHARE_ALERT_PARAM]: alertId }) };
  return buildLink(linkUrl, params, shareHost);
}
