/*
 * Builds the analytics events of the share flow. Taps in the preview pass through one helper that
 * fixes their module name, while the closing of the native sheet is logged with its destination,
 * outcome and the context of the share. That context is either a forecast card or an alert, and
 * decides the module name and the extra parameters.
 */
import { logNamedTap, logTap } from '@/analytics';
import { ALERT_MODULE_NAME } from '@/weather/alerts/alert-type';
import { normaliseShareDestination } from './share-destination';
import type { ShareBackgroundKind, ShareBand, ShareCardType, ShareEntryPoint, ShareId } from './share-types';

export type ForecastShareContext = {
  /** Absent when the share failed before it had one. */
  shareId?: ShareId;
  card: ShareCardType;
  background: ShareBackgroundKind;
  /**
   * Sent only with a photo background; null leaves the parameter out.
   */
  photoId: string | null;
  band: ShareBand;
};

/**
 * The `alertShareId` key tells the two apart at run time, so a forecast context must never carry
 * it.
 */
export type ShareCloseContext = ForecastShareContext | { alertShareId: ShareId };

const SETTINGS_MODULE_NAME = 'share_settings';
const SHEET_CLOSE_EVENT = 'native_share_sheet_close';

/**
 * Wording for the tap texts. The sheet event sends the raw card type instead, so `5day` appears
 * there as `5day` and here as `five-day`.
 */
const cardTexts = { today: 'today', '5day': 'five-day' };
/**
 * These words also form event names: `photo` gives `image_tap` and `colour` gives `color_tap`.
 */
const backgroundTexts = { photo: 'image', colour: 'color' };

/**
 * Narrows an untyped value; anything but the two exact strings gives null.
 */
export const parseShareEntryPoint = (value: unknown): ShareEntryPoint | null =>
  value === 'forecast_button' || value === 'screenshot' ? value : null;

export const logShareMenuTap = () =>
  logTap({
    eventDescription: 'share_menu_tap',
    moduleName: 'share_preview',
    linkElement: 'expand',
    linkText: 'share-open',
  });

const logSettingsTap = (eventDescription: string, linkElement: string, linkText: string) =>
  logTap({ eventDescription, moduleName: SETTINGS_MODULE_NAME, linkElement, linkText });

export const logCardTypeTap = (card: ShareCardType) =>
  logSettingsTap('card_type_tap', 'setting', cardTexts[card]);

export const logBackgroundTap = (kind: ShareBackgroundKind) =>
  logSettingsTap(`${backgroundTexts[kind]}_tap`, 'setting', backgroundTexts[kind]);

export const logNewImageTap = () => logSettingsTap('refresh_image_tap', 'refresh', 'new-image');

/**
 * A five-day card on a photo is logged as `five-day|image`.
 */
export const logForecastShareTap = (card: ShareCardType, background: ShareBackgroundKind) =>
  logSettingsTap('forecast_share_tap', 'share', `${cardTexts[card]}|${backgroundTexts[background]}`);

/**
 * The conditional spreads omit a key instead of sending it undefined. Photo id and band exclude
 * each other, since each belongs to one background.
 */
const forecastParams = ({ card, background, shareId, photoId, band }: ForecastShareContext) => ({
  zCardType: card,
  zShareBackground: background,
  ...(shareId && { zShareId: shareId }),
  ...(background === 'photo' && photoId && { zPhotoId: photoId }),
  ...(background === 'colour' && { zShareBand: band }),
});

export function logNativeShareSheetClose(
  destinationRaw: string | null,
  outcome: string,
  context: ShareCloseContext,
) {
  // Null means that no destination was reported, which is logged as `unknown`; an identifier
  // outside the groups has already become `other`.
  const destination = normaliseShareDestination(destinationRaw, outcome) ?? 'unknown';
  const isAlert = 'alertShareId' in context;
  logNamedTap(SHEET_CLOSE_EVENT, {
    eventDescription: SHEET_CLOSE_EVENT,
    moduleName: isAlert ? ALERT_MODULE_NAME : SETTINGS_MODULE_NAME,
    linkElement: 'share',
    linkText: `${destination}; ${outcome}`,
    customParams: {
      zShareDestination: destination,
      zShareOutcome: outcome,
      ...(destinationRaw && { zShareDestinationRaw: destinationRaw }),
      ...(isAlert ? { zShareId: context.alertShareId } : forecastParams(context)),
    },
  });
}
