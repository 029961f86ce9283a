import { getLocales } from '@packages/platform/localization';

/** The first two-letter region among the locales. Numeric regions such as 419 are skipped. */
export const detectRegionCode = (
  locales: readonly { regionCode?: string | null }[] | null = getLocales(),
): string | undefined =>
  locales?.find(({ regionCode }) => /^[a-z]{2}$/i.test(regionCode ?? ''))?.regionCode?.toUpperCase();
