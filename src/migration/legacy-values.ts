// Legacy values are untyped. One of an unexpected type counts as absent.

export const asText = (value: unknown) => (typeof value === 'string' && value !== '' ? value : undefined);
export const asNumber = (value: unknown) => (Number.isFinite(value) ? (value as number) : undefined);
export const asBoolean = (value: unknown) => (typeof value === 'boolean' ? value : undefined);

/** Identifiers were stored as numbers or as text. */
export function asWoeid(value: unknown): number | undefined {
  const woeid = asNumber(typeof value === 'string' ? Number(value) : value);
  return woeid !== undefined && Number.isInteger(woeid) && woeid > 0 ? woeid : undefined;
}

export const asWoeids = (values: unknown[]) => values.flatMap((value) => asWoeid(value) ?? []);
