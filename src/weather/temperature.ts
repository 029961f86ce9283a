/**
 * Does not round: 20 gives 68, and 20.5 gives 68.9.
 */
export const celsiusToFahrenheit = (celsius: number): number => (celsius * 9) / 5 + 32;
