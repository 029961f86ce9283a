import { reportDiagnostic } from './diagnostics';

export type ParamValue = string | number | boolean;
export type EventParams = Record<string, ParamValue>;

/** Unchecked input. `normalizeParams` drops nullish values and converts other non-scalars to strings. */
export type CustomParams = Record<string, unknown>;

export const isParamValue = (value: unknown): value is ParamValue =>
  typeof value === 'string' || typeof value === 'number' || typeof value === 'boolean';

export function normalizeParams(customParams: CustomParams = {}): EventParams {
  const params: EventParams = {};
  for (const [key, value] of Object.entries(customParams)) {
    if (value === null || value === undefined) {
      reportDiagnostic('warning', `normalizeParams: dropped custom param '${key}' (value was ${value}).`);
    } else if (isParamValue(value)) {
      params[key] = value;
    } else {
      const message = `normalizeParams: coerced non-scalar custom param '${key}' (${typeof value}) to string.`;
      reportDiagnostic('warning', message);
      params[key] = String(value as unknown);
    }
  }
  return params;
}
