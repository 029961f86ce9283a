/*
 * Starts the ad SDK in a fixed order: remote config and the Tornel switch first, then
 * initialisation, the Zam config and a readiness check. Errors caught here go to the failure
 * reporter, and the start ends as 'ready' or 'failed'.
 */
import { applyPxsdkRemoteConfig, applyZamRemoteConfig } from './configuration/remote-config';
import { reportFailure } from './report-failure';
import { pxsdk } from './sdk/pxsdk';

function applyTornelConfigSwitch(enabled: boolean) {
  try {
    // With an unconfigured bridge the switch is skipped and nothing is reported.
    if (pxsdk.isAdBridgeConfigured() && !pxsdk.setRemoteConfigEnabled(enabled)) {
      throw new Error('PXSDK ignored setRemoteConfigEnabled; Tornel config mode unchanged');
    }
  } catch (error) {
    reportFailure(error, 'remote-config-switch', { enabled: String(enabled) });
  }
}

/** Configures and initialises the SDK. A failed configuration is reported and does not stop the start. */
export async function startAds(isTornelEnabled: boolean): Promise<'ready' | 'failed'> {
  applyPxsdkRemoteConfig();
  applyTornelConfigSwitch(isTornelEnabled);

  // Names the step in a report; an exception from `applyZamRemoteConfig` still counts as 'init'.
  let stage = 'init';
  try {
    const { success, message } = await pxsdk.initialize();
    if (!success) throw new Error(`PXSDK initialize returned success=false: ${message}`);
    applyZamRemoteConfig();
    stage = 'ready-check';
    if (!(await pxsdk.isPXAdManagerReady()))
      throw new Error('PXSDK initialized but PXAdManager is not set up');
    return 'ready';
  } catch (error) {
    reportFailure(error, stage);
    return 'failed';
  }
}
