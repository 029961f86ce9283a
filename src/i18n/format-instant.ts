import { getTimeZone } from '@platform/localization';
import { DEFAULT_LANGUAGE } from './detection';

type Fields = Omit<Intl.DateTimeFormatOptions, 'timeZone'>;

/** Making a formatter takes about fifty times as long as using it. */
const formatters = new Map<string, Intl.DateTimeFormat>();

function formatterFor(language: string, timeZone: string | undefined, fields: Fields) {
  const name = JSON.stringify([language, timeZone, fields]);
  const formatter = formatters.get(name) ?? new Intl.DateTimeFormat(language, { ...fields, timeZone });
  formatters.set(name, formatter);
  return formatter;
}

/**
 * The requested fields of an instant, in English and in the device's zone unless told otherwise. Nothing where
 * the platform rejects the language, the zone or the instant: older phones do not know every zone.
 */
export function formatInstant(
  instant: Date | number,
  fields: Fields,
  { language, timeZone }: { language?: string; timeZone?: string },
): string | undefined {
  // The device's zone is named too. A kept formatter without one would stay behind when the phone travels.
  const zone = timeZone ?? getTimeZone() ?? undefined;
  try {
    return formatterFor(language || DEFAULT_LANGUAGE, zone, fields).format(instant);
  } catch {
    return undefined;
  }
}
