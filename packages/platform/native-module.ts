/*
 * Looks up the application's native modules by registered name and gives each caller the type that
 * belongs to that name. The mapped type on `standIns` demands a factory for every key of
 * `NativeModules`, so a name added to the type alone does not compile. `findNativeModule` runs the
 * factory on each lookup and stores nothing, so callers keep the result, as
 * notification-channels.ts does at load. The `import type` lines are erased, so they add no
 * runtime cycle with that file, which imports this lookup.
 */
import type { AdvertisingModule } from './advertising';
import type { AttributionModule, TrackingStatusModule } from './attribution';
import type { AudienceModule } from './audience';
import type { LegacyReaderModule } from './legacy-data';
import type { NotificationChannelsModule } from './notification-channels';
import type { ConsentModule, PrivacyModule } from './privacy';
import type { ScreenCornersModule } from './screen-corners';
import type { ShareSheetModule } from './share-sheet';
import { createAdvertisingStandIn } from './stand-ins/advertising';
import { createAudienceStandIn } from './stand-ins/audience';
import { createLegacyReaderStandIn } from './stand-ins/legacy-data';
import { createNotificationChannelsStandIn } from './stand-ins/notification-channels';
import { createPrivacyStandIn } from './stand-ins/privacy';
import { createScreenCornersStandIn } from './stand-ins/screen-corners';
import { createShareSheetStandIn } from './stand-ins/share-sheet';
import { createWidgetBridgeStandIn } from './stand-ins/widget-bridge';
import type { WidgetBridgeModule } from './widget-bridge';

/** The application's own native modules, by their registered names. */
export type NativeModules = {
  LegacyReader: LegacyReaderModule;
  NotificationChannels: NotificationChannelsModule;
  PXSDK: AdvertisingModule;
  Privacy: PrivacyModule;
  ScreenCorners: ScreenCornersModule;
  ShareSheet: ShareSheetModule;
  WidgetBridge: WidgetBridgeModule;
  ZAATT: TrackingStatusModule;
  ZAAttribution: AttributionModule;
  ZAConsent: ConsentModule;
  ZarvoComScore: AudienceModule;
};

/** Wrapped in functions, so that a stand-in's file is evaluated only when its module is looked up. */
const standIns: { [Name in keyof NativeModules]: () => NativeModules[Name] | null } = {
  LegacyReader: () => createLegacyReaderStandIn(),
  NotificationChannels: () => createNotificationChannelsStandIn(),
  PXSDK: () => createAdvertisingStandIn(),
  Privacy: () => createPrivacyStandIn(),
  ScreenCorners: () => createScreenCornersStandIn(),
  ShareSheet: () => createShareSheetStandIn(),
  WidgetBridge: () => createWidgetBridgeStandIn(),
  // Null puts callers on the same path as a build without the module, so they have to check the
  // result before using it.
  ZAATT: () => null,
  ZAAttribution: () => null,
  // Uses the same factory as `Privacy`, so its result has to satisfy both `PrivacyModule` and
  // `ConsentModule`.
  ZAConsent: () => createPrivacyStandIn(),
  ZarvoComScore: () => createAudienceStandIn(),
};

/** Null when the build lacks the module. An older module may lack single methods. */
export const findNativeModule = <Name extends keyof NativeModules>(
  name: Name,
): Partial<NativeModules[Name]> | null => standIns[name]();
