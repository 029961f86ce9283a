/*
 * Reads the remote configuration documents over the bundled ones and pushes the Android result to
 * the SDK. The readers hand back an error beside a usable config instead of throwing, so
 * pushConfig can report the one and still push the other. The iOS documents are only read here.
 */
import { reportFailure } from '../report-failure';
import { pxsdk } from '../sdk/pxsdk';
import { BUNDLED_CONFIGS, BUNDLED_SOURCES } from './bundled-configs';
import { type ConfigDocumentRead, readRemoteConfigDocument } from './config-document';

export const PXSDK_REMOTE_CONFIG_PARAMS = { ios: 'pxsdk_config_ios', android: 'pxsdk_config_android' };
export const ZAM_REMOTE_CONFIG_PARAM = 'zam_config_ios';

type AdPlatform = keyof typeof PXSDK_REMOTE_CONFIG_PARAMS;

/** On iOS the identity features have a parameter of their own. */
function dropZamFeatures(read: ConfigDocumentRead): ConfigDocumentRead {
  // The bundled iOS config has zamFeatures taken out, so a value found here came from the remote
  // document.
  const { zamFeatures, ...config } = read.config;
  // A refused document also returns here, with its own error intact, because its config is the
  // bundled one.
  if (zamFeatures === undefined) return read;
  return {
    config,
    source: read.source,
    overriddenPaths: read.overriddenPaths.filter((path) => !/^zamFeatures(\.|$)/.test(path)),
    error: new Error(
      'pxsdk_config_ios carries zamFeatures, which was dropped; set ZAM keys in zam_config_ios',
    ),
  };
}

export function readPxsdkRemoteConfig(platform: AdPlatform): ConfigDocumentRead {
  const parameter = PXSDK_REMOTE_CONFIG_PARAMS[platform];
  const read = readRemoteConfigDocument(parameter, BUNDLED_CONFIGS[platform], BUNDLED_SOURCES[platform]);
  return platform === 'ios' ? dropZamFeatures(read) : read;
}

export const readZamRemoteConfig = (): ConfigDocumentRead =>
  readRemoteConfigDocument(ZAM_REMOTE_CONFIG_PARAM, BUNDLED_CONFIGS.zamFeatures, BUNDLED_SOURCES.zamFeatures);

/**
 * True only if a non-empty document was accepted and its value came from the remote source.
 * Refused and empty documents keep the bundled label.
 */
export const isRemoteSource = ({ source }: ConfigDocumentRead) =>
  source === `${ZAM_REMOTE_CONFIG_PARAM}:remote`;

function pushConfig() {
  const configSource = PXSDK_REMOTE_CONFIG_PARAMS.android;
  // Nothing is queued for later: without the bridge, only another call can apply the config.
  if (!pxsdk.isAdBridgeConfigured()) {
    const error = new Error('PXSDK ad bridge not configured; PXSDK config not applied');
    reportFailure(error, 'remote-config', { configSource });
    return;
  }
  const { config, error, overriddenPaths } = readPxsdkRemoteConfig('android');
  if (error)
    reportFailure(error, 'remote-config', { configSource, overriddenPaths: overriddenPaths.join(',') });
  // Reached after a read error too; config is then the shipped document.
  pxsdk.setRemoteConfig({ android: config });
}

/** Hands the SDK its configuration: the shipped document, with the remote one merged over it. Never throws. */
export function applyPxsdkRemoteConfig() {
  // The reader catches its own errors, so this guards the calls to the SDK.
  try {
    pushConfig();
  } catch (error) {
    reportFailure(error, 'remote-config');
  }
}

/** Nothing to do on Android, where the identity features are part of the SDK's own document. */
export function applyZamRemoteConfig() {}
