import { getBuildExtras } from '@packages/platform/build-extras';
import {
  resolveBuildFeatures,
  resolveFeatures,
  validateBuildFeatureSnapshot,
  validateFeatureDeveloperOverrides,
} from './resolution';

const extras = getBuildExtras();

/** A malformed snapshot throws here and stops the launch, naming the faulty entry. */
export const buildFeatures =
  extras.featureDefaults === undefined
    ? resolveBuildFeatures('release')
    : validateBuildFeatureSnapshot(extras.featureDefaults);
export const developerOverrides = validateFeatureDeveloperOverrides(extras.featureDeveloperOverrides);
/** In force until remote values have been applied. */
export const initialFeatures = resolveFeatures({ buildFeatures, developerOverrides });
