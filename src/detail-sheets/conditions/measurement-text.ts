export type MeasurementTexts = { valueText: string | null; unitText: string | null };

/** A value with its unit, or alone when the unit is missing. Null without a value. */
export function measurementText(
  measurement: MeasurementTexts | null | undefined,
  join: (value: string, unit: string) => string,
): string | null {
  if (!measurement?.valueText) return null;
  return measurement.unitText ? join(measurement.valueText, measurement.unitText) : measurement.valueText;
}
