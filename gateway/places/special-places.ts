/** Overrides that let a place demonstrate one state of a screen. */
export type Traits = {
  /** Active weather alerts; 0 by default */
  alerts?: 1 | 3;
  /** The number of photos; 3 by default */
  photos?: 0 | 1;
  hasLink?: false;
  hasPollen?: false;
  /** Its condition summaries are marked as standard copy. */
  hasStandardCopy?: true;
  /** The town that a point of interest belongs to */
  town?: string;
  /** The delay of a lookup by link */
  linkDelayMs?: number;
  /** Where the geocoder finds a place whose own coordinates are coarse; false: it does not know the place */
  geocoded?: readonly [longitude: number, latitude: number] | false;
};

export const specialPlaces: Readonly<Record<number, Traits>> = {
  1149: { alerts: 1 }, // Seattle
  1389: { alerts: 3 }, // New Orleans
  1592: { hasLink: false }, // Vaduz
  1574: { photos: 1 }, // Monaco
  1581: { photos: 0 }, // San Marino
  1500: { linkDelayMs: 3000 }, // Valletta
  1601: { geocoded: [13.073, 51.993] }, // Jüterbog, at whole degrees
  1604: { hasStandardCopy: true }, // Banff
  1607: { geocoded: false }, // Utqiagvik, at whole degrees
  1613: { hasPollen: false }, // Longyearbyen
  1615: { hasPollen: false }, // South Pole Station
  1616: { town: 'San Francisco' }, // Golden Gate Park
};
