/** Any numeric field of a response may be null or missing. */
export type OptionalNumber = number | null | undefined;

export const isFiniteNumber = (value: OptionalNumber): value is number => Number.isFinite(value);
