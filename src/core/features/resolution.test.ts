import { featureNames } from './catalog';
import {
  parseFeatureBuildOverrides,
  resolveBuildFeatures,
  resolveFeatureEnvironment,
  resolveFeatures,
  validateBuildFeatureSnapshot,
  validateFeatureDeveloperOverrides,
} from './resolution';

const release = resolveBuildFeatures('release');

describe('resolveFeatureEnvironment', () => {
  it.each([
    ['prerelease', false, 'production', 'prerelease'],
    ['', true, 'production', 'release'],
    ['', true, 'beta', 'prerelease'],
    ['', false, 'development', 'local'],
  ])('%j, in CI: %s, profile %s: %s', (explicitEnvironment, isCI, buildProfile, expected) => {
    expect(resolveFeatureEnvironment({ explicitEnvironment, isCI, buildProfile })).toBe(expected);
  });

  it('rejects an unknown name, and a store build outside CI without one', () => {
    const choose = (explicitEnvironment: string, buildProfile: string) => () =>
      resolveFeatureEnvironment({ explicitEnvironment, isCI: false, buildProfile });
    expect(choose('Release', 'beta')).toThrow(
      'FEATURE_ENVIRONMENT must be one of: local, prerelease, release',
    );
    expect(choose('', 'dogfood')).toThrow('must be set explicitly for a dogfood build outside CI');
  });
});

describe('build overrides', () => {
  it('are parsed from JSON, and rejected in a store build', () => {
    expect(parseFeatureBuildOverrides(' \n', true)).toEqual({});
    expect(parseFeatureBuildOverrides('{"advertisingEnabled":true}', false)).toEqual({
      advertisingEnabled: true,
    });
    expect(() => parseFeatureBuildOverrides('{}', true)).toThrow('must not be set for a store-lane build');
    expect(() => parseFeatureBuildOverrides('{', false)).toThrow('must contain valid JSON');
  });
});

describe('the embedded flags', () => {
  it.each([
    [null, 'must be a JSON object'],
    [[], 'must be a JSON object'],
    [{ ...release, lightModeEnabled: 'true' }, '.lightModeEnabled must be a boolean'],
    [{ toString: true, lightModeEnabled: 1 }, 'contains unknown feature "toString"'],
    [{ ...release, tornelAdPlacement: undefined }, '.tornelAdPlacement must be a boolean'],
    [{}, `is missing "${featureNames[0]}"`],
  ])('are rejected, naming the faulty entry: %j', (snapshot, message) => {
    expect(() => validateBuildFeatureSnapshot(snapshot)).toThrow(message);
  });

  it('may lack developer overrides, but not have malformed ones', () => {
    expect(validateFeatureDeveloperOverrides(undefined)).toEqual({});
    expect(() => validateFeatureDeveloperOverrides(null)).toThrow('must be a JSON object');
  });
});

it('ranks developer overrides over remote values over build values, false included', () => {
  const features = resolveFeatures({
    buildFeatures: release,
    remoteValues: {
      hideExtendedHourlyForecast: false,
      notificationSettings: false,
      shareTheWeather: true,
      advertisingEnabled: true,
    },
    developerOverrides: { advertisingEnabled: false },
  });
  expect(features).toEqual({ ...release, hideExtendedHourlyForecast: false, shareTheWeather: true });
});
