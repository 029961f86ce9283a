import { findNativeModule } from './native-module';

export type AudienceModule = {
  /** True once measurement has been started in this process. */
  readonly isStarted: boolean;
  enable: (
    publisherId: string,
    labels: Record<string, string>,
    consent: boolean,
    browserId: string | null,
  ) => Promise<void>;
  updateConsent: (consent: boolean, browserId: string | null) => Promise<void>;
};

const audience = findNativeModule('ZarvoComScore');

export const isMeasurementStarted = (): boolean => audience?.isStarted ?? false;

/** Starts the audience measurement for the rest of the process. The consent says what it may do. */
export const enableMeasurement: AudienceModule['enable'] = async (...values) => audience?.enable?.(...values);

export const updateMeasurementConsent: AudienceModule['updateConsent'] = async (...values) =>
  audience?.updateConsent?.(...values);
