import { getBuildExtras } from '@platform/build-extras';
import {
  resolveBuildFeatures,
  resolveFeatures,
  validateBuildFeatureSnapshot,
  validateFeatureDeveloperOverrides,
} from './resolution';

const extras = getBuildExtras();

/** The flags as they were built. A malformed set stops the start here, naming the faulty entry. */
export const buildFeatures =
  extras.featureDefaults === undefined
    ? resolveBuildFeatures('release')
    : validateBuildFeatureSnapshot(extras.featureDefaults);
export const developerOverrides = validateFeatureDeveloperOverrides(extras.featureDeveloperOverrides);
/** In force until remote values have been applied. */
export const initialFeatures = resolveFeatures({ buildFeatures, developerOverrides });
