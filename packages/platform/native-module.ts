import type { AdvertisingModule } from './advertising';
import type { AudienceModule } from './audience';
import { askPhone, getPhoneSetup, onPhoneAction, tellPhone } from './browser-phone';
import type { LegacyData, LegacyReaderModule } from './legacy-data';
import type { NotificationChannelsModule } from './notification-channels';
import type { Consent, Identity, PrivacyModule } from './privacy';
import type { ScreenCornersModule } from './screen-corners';
import type { ShareRequest, ShareResult, ShareSheetModule } from './share-sheet';
import type { WidgetBridgeModule } from './widget-bridge';

/** The application's own native modules, by the name under which a phone knows them. */
export type NativeModules = {
  LegacyReader: LegacyReaderModule;
  NotificationChannels: NotificationChannelsModule;
  PXSDK: AdvertisingModule;
  Privacy: PrivacyModule;
  ScreenCorners: ScreenCornersModule;
  ShareSheet: ShareSheetModule;
  WidgetBridge: WidgetBridgeModule;
  ZarvoComScore: AudienceModule;
};

type Answers<Module> = {
  [Call in keyof Module]?: Module[Call] extends (...values: never[]) => Promise<infer Answer>
    ? Answer
    : never;
};

declare module './browser-phone' {
  interface PhoneSetup {
    consent?: Consent;
    identity?: Identity;
    /** Without it there is no earlier application. */
    legacyData?: LegacyData;
    /** What the widget bridge answers, by operation. Without it there is no bridge. */
    widgets?: Answers<WidgetBridgeModule>;
    screenCornerRadius?: number;
  }
}

const events = {
  onConsentChange: (listener: () => void) =>
    onPhoneAction('change', (part) => {
      if ('consent' in part || 'identity' in part) listener();
    }),
  onSignificantLocationChange: (listener: () => void) => onPhoneAction('moveSignificantly', listener),
};

/** A module that has every operation: it logs each call and answers with what is given under its name. */
function createDouble<Module>(service: string, getAnswers: () => Answers<Module>): Module {
  const addListener = (event: keyof typeof events, listener: () => void) => ({
    remove: events[event](listener),
  });
  const operation =
    (call: string) =>
    (...values: unknown[]) =>
      askPhone(service, call, values.length > 1 ? values : values[0], () => Reflect.get(getAnswers(), call));
  return new Proxy({} as Module & object, {
    get: (_, call: string) => (call === 'addListener' ? addListener : operation(call)),
  });
}

/** The browser's own share dialog, or else the clipboard. */
async function shareInBrowser({ url, title }: ShareRequest): Promise<ShareResult> {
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

/** Measurement, once started, goes on for as long as the page lives. */
function createAudienceDouble(): AudienceModule {
  let isStarted = false;
  return {
    get isStarted() {
      return isStarted;
    },
    enable: (publisherId, labels, consent, browserId) =>
      askPhone('audience', 'enableMeasurement', { publisherId, labels, consent, browserId }, () => {
        isStarted = true;
      }),
    updateConsent: (consent, browserId) =>
      askPhone('audience', 'updateMeasurementConsent', { consent, browserId }, () => {}),
  };
}

function createAdvertisingDouble(): AdvertisingModule {
  const ask = <Answer>(call: string, answer: Answer) =>
    askPhone('advertising', call, undefined, () => answer);
  return {
    initialize: () => ask('initialize', { success: true, message: '' }),
    isAdBridgeConfigured: () => true,
    isPXAdManagerReady: () => ask('isPXAdManagerReady', true),
    setRemoteConfig: (config) => tellPhone('advertising', 'setRemoteConfig', config),
    setRemoteConfigEnabled: (enabled) => {
      tellPhone('advertising', 'setRemoteConfigEnabled', { enabled });
      return true;
    },
    releaseAd: (reference) => tellPhone('advertising', 'releaseAd', { reference }),
  };
}

const doubles: { [Name in keyof NativeModules]: () => NativeModules[Name] | null } = {
  LegacyReader: () =>
    getPhoneSetup().legacyData
      ? createDouble<LegacyReaderModule>('legacy-data', () => ({
          readLegacyData: getPhoneSetup().legacyData,
        }))
      : null,
  NotificationChannels: () => createDouble('notification-channels', () => ({})),
  PXSDK: createAdvertisingDouble,
  Privacy: () =>
    createDouble<PrivacyModule>('privacy', () => ({
      getConsent: getPhoneSetup().consent,
      getIdentity: getPhoneSetup().identity,
    })),
  ScreenCorners: () => ({ getRadius: () => getPhoneSetup().screenCornerRadius ?? 0 }),
  ShareSheet: () => ({
    shareLink: (request) => askPhone('share-sheet', 'shareLink', request, () => shareInBrowser(request)),
  }),
  WidgetBridge: () =>
    getPhoneSetup().widgets
      ? createDouble<WidgetBridgeModule>('widget-bridge', () => getPhoneSetup().widgets ?? {})
      : null,
  ZarvoComScore: createAudienceDouble,
};

/** Looks up one of the application's own native modules. A build may lack it, or one of its operations. */
export const findNativeModule = <Name extends keyof NativeModules>(
  name: Name,
): Partial<NativeModules[Name]> | null => doubles[name]();
