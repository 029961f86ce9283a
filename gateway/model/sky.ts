export type PrecipitationType = 'none' | 'rain' | 'snow' | 'sleet';

/** The part of the weather that describes the sky. */
export type SkyState = {
  sunElevationDegrees: number;
  /** 0 to 1 */
  cloudCover: number;
  /** 0 to 1, on the scale of the precipitation field */
  precipitation: number;
  precipitationType: PrecipitationType;
  /** m/s */
  wind: number;
  /** 0 to 1 */
  fog: number;
  /** Days since new moon */
  moonAge: number;
  /** °C */
  temperature: number;
};
