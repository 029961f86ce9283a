import assert from 'node:assert/strict';
import { FIRST_CARD, frameOf, LONDON, NEW_ORLEANS, onboarded, openRadar, walk } from '../walk.mjs';

const settings = {
  storage: onboarded(LONDON, NEW_ORLEANS),
  extra: { featureDeveloperOverrides: { advertisingEnabled: true, comscoreEnabled: true } },
};
const hasReported = (phone, text) => JSON.stringify(phone.calls).includes(text);

walk(
  'a build without the native modules shows no slot and no notice',
  { ...settings, needsNewProcess: true },
  async (phone) => {
    await phone.find(FIRST_CARD);
    await phone.until('the start to fail', () => hasReported(phone, 'success=false'));
    await phone.find('Moonrise');
    await phone.rest();
    assert.ok(!phone.texts().includes('ADVERTISEMENT'));
    assert.equal(frameOf(await phone.find('privacy-banner')).height, 0);

    await openRadar(phone);
    const legend = await phone.find('Rain');
    await phone.rest();
    const { y, height } = frameOf(legend);
    assert.ok(y + height <= phone.state.screen.height - phone.state.insets.bottom);
  },
);

const received = { released: [] };
const ownModules = {
  PXSDK: {
    view: { props: ['requestConfig'], events: ['onAdLoaded', 'onAdClicked'] },
    isAdBridgeConfigured: () => true,
    setRemoteConfig: (config) => void (received.config = config),
    setRemoteConfigEnabled: () => true,
    initialize: async () => ({ success: true, message: '' }),
    isPXAdManagerReady: async () => true,
    releaseAd: (reference) => void received.released.push(reference),
  },
  Privacy: {
    view: { props: ['forceBanner'], events: ['onHeightChange', 'onDismiss', 'onUnavailable'] },
    getConsent: async () => ({ record: { sellPersonalInformation: 'optedIn' }, isGDPR: false }),
    getIdentity: async () => ({ sid: null, bid: 'browser' }),
  },
  ZarvoComScore: { isStarted: false, enable: async (...values) => void (received.measurement = values) },
};

walk(
  'the native privacy notice pushes the content down, and the native ad is sized and released',
  { ...settings, ownModules },
  async (phone) => {
    await phone.find(FIRST_CARD);
    const notice = await phone.find(/PrivacyBannerView/);
    const strip = await phone.find('privacy-banner');
    phone.emitOn(notice, 'HeightChange', { height: 120, seq: 1 });
    await phone.until('the strip to open', () => frameOf(strip).height === 120 + phone.state.insets.top);
    phone.emitOn(notice, 'Dismiss', {});
    await phone.until('the strip to close', () => frameOf(strip).height === 0);

    const ad = await phone.find('weather-ad-view');
    assert.equal(ad.props.requestConfig.customInstrumentation.ga_fbid, '1:0:android:0');
    phone.emitOn(ad, 'AdLoaded', { adRef: 'native-ad', width: 300, height: 250 });
    await phone.until('the size of the ad', () => frameOf(ad).width === 300);
    phone.emitOn(ad, 'AdClicked', {});
    await phone.until('the tap event', () => hasReported(phone, 'ad_tap'));

    await phone.turnPage(1);
    await phone.until('the release', () => received.released.includes('native-ad'));
    assert.equal(Object.keys(received.config).length, 34);
    assert.deepEqual(received.measurement.slice(2), [true, 'browser']);
  },
);

walk(
  'a sheet dragged all the way up stays there when the notice closes',
  { ...settings, ownModules },
  async (phone) => {
    const sheet = await phone.find('weather-sheet');
    const notice = await phone.find(/PrivacyBannerView/);
    const header = await phone.find('header-gradient-scrim');
    const isRaised = () => Math.abs(frameOf(sheet).y - frameOf(header).y - frameOf(header).height - 4) < 2;
    phone.emitOn(notice, 'HeightChange', { height: 64, seq: 1 });
    await phone.until('the notice', () => frameOf(header).y === 64 + phone.state.insets.top);
    await phone.rest();
    await phone.drag([phone.state.screen.width / 2, frameOf(sheet).y + 20], 0, -600);
    await phone.until('the sheet to rise', isRaised);

    // The header takes the status bar's height back from the notice, which moves the upper detent.
    phone.emitOn(notice, 'Dismiss', {});
    await phone.until('the notice to close', () => frameOf(header).y === phone.state.insets.top);
    await phone.rest();
    await phone.until('the sheet to follow the header', isRaised);
  },
);
