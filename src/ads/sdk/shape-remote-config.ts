/*
 * Turns a remote config, either flat or split into platform sections, into one flat map for
 * Android. A config counts as split when it has keys and all of them are platform names; anything
 * else is forwarded unchanged. An Android section that is missing or malformed yields undefined
 * and a warning.
 */
import type { AdSdkConfig } from '@packages/platform/advertising';
import { isRecord } from '@packages/platform/is-record';
import { warn } from './warn';

const platforms = ['ios', 'android'];

function flattenAndroidSection(section: unknown): AdSdkConfig | undefined {
  if (!isRecord(section)) {
    warn('setRemoteConfig android section is not an object, so NOTHING was applied');
    return undefined;
  }
  const { zamFeatures, ...rest } = section;
  // Spread last, so nested values win: `{ a: 1, zamFeatures: { a: 2, b: 3 } }` becomes `{ a: 2, b:
  // 3 }`.
  if (isRecord(zamFeatures)) return { ...rest, ...zamFeatures };
  if (zamFeatures === undefined) return rest;
  warn('setRemoteConfig zamFeatures is not an object and it was NOT applied');
  return Object.keys(rest).length > 0 ? rest : undefined;
}

/** The flat map that the native module takes, or undefined when there is nothing to apply. */
export function shapeRemoteConfig(config: AdSdkConfig): AdSdkConfig | undefined {
  const keys = Object.keys(config);
  // `every` is true for an empty list, so without the length check `{}` would be reported as
  // lacking an android section.
  const isPlatformScoped = keys.length > 0 && keys.every((key) => platforms.includes(key));

  if (!isPlatformScoped) {
    if (platforms.some((platform) => isRecord(config[platform]))) {
      warn(
        'setRemoteConfig got top-level config keys alongside an ios/android section; forwarded as a flat config, so the section was ignored. Put every key inside a platform section or remove the section',
      );
    }
    return config;
  }
  if (keys.includes('android')) return flattenAndroidSection(config.android);
  warn('setRemoteConfig received a platform-scoped config with no android section, so NOTHING was applied');
  return undefined;
}
