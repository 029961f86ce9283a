/*
 * Gathers diagnostics and opens a prefilled feedback mail. `sendFeedback` takes the location
 * details from the caller, `gatherDetails` adds the device, version, session and trace data, and
 * the finished text goes into a `mailto:` URL. Failures end here in a log entry, with an alert
 * when the draft could not be prepared or opened.
 */
import { config } from '@/core/config';
import { getEmbraceDeviceId, getEmbraceSessionId, logErrorKind, logHandledError } from '@/core/telemetry';
import { snapshotTraces, type TraceEntry } from '@/graphql/trace-store';
import type { Translate } from '@/i18n';
import { showAlert } from '@packages/platform/alert';
import { getAppVersion } from '@packages/platform/build-extras';
import { getDeviceInfo } from '@packages/platform/device-info';
import { areServicesEnabled } from '@packages/platform/location';
import { openUrl } from '@packages/platform/system';
import { buildFeedbackEmailBody, type FeedbackEmailDetails, type FeedbackTrace } from './feedback-email-body';

/** The details that come from React state. */
type LocationDetails = Pick<
  FeedbackEmailDetails,
  'locationPermission' | 'locationAccuracy' | 'activeLocationId' | 'savedLocationIds'
>;

const attributes = { feature: 'preferences', stage: 'feedback' };

/**
 * Turns a failure into `unknown`, so that one unreadable setting does not reject the `Promise.all`
 * in `gatherDetails` and cost the user the mail.
 */
async function readSystemLocation(): Promise<FeedbackEmailDetails['systemLocation']> {
  try {
    return (await areServicesEnabled()) ? 'on' : 'off';
  } catch (error) {
    logHandledError(error, { feature: 'feedback', stage: 'system-location' });
    return 'unknown';
  }
}

/**
 * Replaces the time after the spread, which would otherwise overwrite it: an `at` of 0 becomes
 * `1970-01-01T00:00:00.000Z`.
 */
const toFeedbackTrace = (entry: TraceEntry): FeedbackTrace => ({
  ...entry,
  at: new Date(entry.at).toISOString(),
});

/**
 * Keeps the traces of the active and the saved locations and drops those of other places. A
 * missing version or version code shows as `unknown`.
 */
async function gatherDetails(location: LocationDetails): Promise<FeedbackEmailDetails> {
  const [embraceDeviceId, embraceSessionId, systemLocation] = await Promise.all([
    getEmbraceDeviceId(),
    getEmbraceSessionId(),
    readSystemLocation(),
  ]);
  // Taken after the awaits, so it can include traces that arrived during them.
  const { byWoeid, currentLocation } = snapshotTraces();
  const { osName, osVersion, modelName } = getDeviceInfo();
  return {
    ...location,
    osName,
    osVersion,
    deviceModel: modelName,
    systemLocation,
    locationTraces: byWoeid
      .filter(({ woeid }) => woeid === location.activeLocationId || location.savedLocationIds.includes(woeid))
      .map(({ woeid, entry }) => ({ woeid, ...toFeedbackTrace(entry) })),
    currentLocationTrace: currentLocation && toFeedbackTrace(currentLocation),
    appVersion: `${getAppVersion() ?? 'unknown'} (${config.androidVersionCode ?? 'unknown'})`,
    embraceDeviceId,
    embraceSessionId,
  };
}

/** Opens the mail application on a draft with diagnostics. Never rejects. */
export async function sendFeedback(t: Translate, location: LocationDetails): Promise<void> {
  const address = config.feedbackEmailAndroid;
  if (!address) {
    return logHandledError(new Error('Missing feedback email for platform: android'), attributes);
  }
  try {
    // Both texts are encoded below, since a plain `&` in the body would end it and start a new
    // field.
    const subject = t('preferences.feedbackEmailSubject');
    const body = buildFeedbackEmailBody(t('preferences.feedbackEmailBody'), await gatherDetails(location));
    await openUrl(
      `mailto:${address}?subject=${encodeURIComponent(subject)}&body=${encodeURIComponent(body)}`,
    );
  } catch (error) {
    // React Native quotes the URL in its message, and so the whole e-mail.
    logErrorKind('Opening the feedback e-mail failed', error, attributes);
    showAlert({
      title: t('preferences.feedbackEmailErrorTitle'),
      message: t('preferences.feedbackEmailErrorMessage'),
    });
  }
}
