import { getLocales } from '@platform/localization';

/** The region of the first locale that names a country. Others have the number of a continent, or none. */
export const detectRegionCode = (
  locales: readonly { regionCode?: string | null }[] | null = getLocales(),
): string | undefined =>
  locales?.find(({ regionCode }) => /^[a-z]{2}$/i.test(regionCode ?? ''))?.regionCode?.toUpperCase();
