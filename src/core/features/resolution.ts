/*
 * Decides which features are on, first for a build and then at run time. For a build, an
 * environment is chosen, override text is parsed, and both are laid over the catalog to give one
 * boolean per feature. At run time that set is checked again as a snapshot, and remote and
 * developer values go on top. Input that fails a check throws with a label naming its source, so a
 * misspelt flag stops the process instead of being ignored.
 */
import { isStoreLane } from '../store-lanes.ts';
import {
  type FeatureCatalogEntry,
  featureCatalog,
  type FeatureEnvironment,
  featureNames,
  type Features,
} from './catalog.ts';

type FeatureOverrides = Partial<Features>;

const environments: readonly FeatureEnvironment[] = ['local', 'prerelease', 'release'];
const BUILD_OVERRIDES_LABEL = 'FEATURE_OVERRIDES';

/**
 * The cast holds only while `featureNames` lists every key of `Features`.
 */
const byFeature = (valueOf: (name: keyof Features) => boolean) =>
  Object.fromEntries(featureNames.map((name) => [name, valueOf(name)])) as Features;

/** Build time: picks the environment whose catalog values the build embeds. */
export function resolveFeatureEnvironment({
  explicitEnvironment,
  isCI,
  buildProfile,
}: {
  explicitEnvironment: string | undefined;
  isCI: boolean;
  buildProfile: string;
}): FeatureEnvironment {
  // An empty string counts as unset and falls through to the rules below.
  if (explicitEnvironment) {
    const environment = environments.find((name) => name === explicitEnvironment);
    if (environment) return environment;
    throw new Error(`FEATURE_ENVIRONMENT must be one of: ${environments.join(', ')}`);
  }
  // In CI, "production" gives "release", and another profile such as "preview" gives "prerelease".
  if (isCI) return buildProfile === 'production' ? 'release' : 'prerelease';
  if (isStoreLane(buildProfile)) {
    throw new Error(`FEATURE_ENVIRONMENT must be set explicitly for a ${buildProfile} build outside CI`);
  }
  return 'local';
}

/** Build time: parses FEATURE_OVERRIDES, which a store build must not set. */
export function parseFeatureBuildOverrides(text: string | undefined, isForStore: boolean): FeatureOverrides {
  // Blank text passes even for a store build, because this check comes first.
  if (!text?.trim()) return {};
  if (isForStore) throw new Error(`${BUILD_OVERRIDES_LABEL} must not be set for a store-lane build`);
  let value: unknown;
  try {
    value = JSON.parse(text);
  } catch {
    throw new Error(`${BUILD_OVERRIDES_LABEL} must contain valid JSON`);
  }
  return validateOverrides(value, BUILD_OVERRIDES_LABEL);
}

export function resolveBuildFeatures(
  environment: FeatureEnvironment,
  overrides: FeatureOverrides = {},
): Features {
  return byFeature((name) => {
    const entry: FeatureCatalogEntry = featureCatalog[name];
    // `??` lets an explicit false win: override false over environment true gives false.
    return overrides[name] ?? entry.environments?.[environment] ?? entry.default;
  });
}

export function validateOverrides(value: unknown, label: string): FeatureOverrides {
  if (typeof value !== 'object' || value === null || Array.isArray(value)) {
    throw new Error(`${label} must be a JSON object`);
  }
  for (const [name, isOn] of Object.entries(value)) {
    // An own-property check, so inherited names such as "toString" are refused.
    if (!Object.hasOwn(featureCatalog, name)) {
      throw new Error(`${label} contains unknown feature "${name}"`);
    }
    if (typeof isOn !== 'boolean') throw new Error(`${label}.${name} must be a boolean`);
  }
  return { ...value };
}

export function validateBuildFeatureSnapshot(value: unknown): Features {
  const label = 'Expo featureDefaults';
  const snapshot = validateOverrides(value, label);
  // Compares with undefined because false is a valid value.
  const missing = featureNames.find((name) => snapshot[name] === undefined);
  if (missing) throw new Error(`${label} is missing "${missing}"`);
  return snapshot as Features;
}

/**
 * Only undefined means "none"; null goes on to the check and throws.
 */
export function validateFeatureDeveloperOverrides(value: unknown): FeatureOverrides {
  return value === undefined ? {} : validateOverrides(value, 'Expo featureDeveloperOverrides');
}

/** A developer override, else the remote value of a flag that takes one, else the build value. */
export function resolveFeatures({
  buildFeatures,
  remoteValues = {},
  developerOverrides = {},
}: {
  buildFeatures: Features;
  remoteValues?: FeatureOverrides;
  developerOverrides?: FeatureOverrides;
}): Features {
  return byFeature((name) => {
    // A remote value for a flag without `remoteConfig` is dropped here.
    const remoteValue = featureCatalog[name].remoteConfig ? remoteValues[name] : undefined;
    return developerOverrides[name] ?? remoteValue ?? buildFeatures[name];
  });
}
