import { getTimeZone } from '@packages/platform/localization';
import { DEFAULT_LANGUAGE } from './detection';

type Fields = Omit<Intl.DateTimeFormatOptions, 'timeZone'>;

/** Constructing an `Intl.DateTimeFormat` costs about fifty times as much as one `format` call. */
const formatters = new Map<string, Intl.DateTimeFormat>();

function formatterFor(language: string, timeZone: string | undefined, fields: Fields) {
  const name = JSON.stringify([language, timeZone, fields]);
  const formatter = formatters.get(name) ?? new Intl.DateTimeFormat(language, { ...fields, timeZone });
  formatters.set(name, formatter);
  return formatter;
}

/**
 * Defaults to English and the device's zone. Undefined when `Intl` rejects the language, the zone or the instant:
 * older Android versions do not know every zone.
 */
export function formatInstant(
  instant: Date | number,
  fields: Fields,
  { language, timeZone }: { language?: string; timeZone?: string },
): string | undefined {
  // Pass the device's zone explicitly: a cached formatter without one would keep the old zone after the user travels.
  const zone = timeZone ?? getTimeZone() ?? undefined;
  try {
    return formatterFor(language || DEFAULT_LANGUAGE, zone, fields).format(instant);
  } catch {
    return undefined;
  }
}
