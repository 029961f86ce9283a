import { svgMap } from '@packages/design-system/icons/multicolor-icons';
import { isFiniteNumber, type OptionalNumber } from '../numbers';
import { localPhaseSvgs } from './local-phase-svgs';
import { MOON_PHOTOS, type MoonPhoto } from './moon-photos';

type OptionalText = string | null | undefined;

/** The moon fields of a forecast day. */
export type MoonDay = {
  moonPhase?: OptionalText;
  /** Days since new moon. */
  moonAge?: OptionalNumber;
  moonPhaseText?: OptionalText;
  moonPhaseIconName?: OptionalText;
  /** The start of the day, in epoch seconds. */
  forecastTime?: OptionalNumber;
  dateText?: OptionalText;
  monthDayText?: OptionalText;
};

export type MoonArt = { kind: 'photo'; source: MoonPhoto } | { kind: 'icon'; name: string };

const MAX_MOON_AGE = 29;

/** The fallback for a day without a usable age. */
const MOON_PHASE_PHOTO_INDEX = new Map<OptionalText, number>([
  ['NEW', 0],
  ['WAXING_CRESCENT', 4],
  ['FIRST_QUARTER', 7],
  ['WAXING_GIBBOUS', 11],
  ['FULL', 14],
  ['WANING_GIBBOUS', 18],
  ['THIRD_QUARTER', 22],
  ['WANING_CRESCENT', 26],
]);

const isUsableAge = (age: OptionalNumber): age is number =>
  isFiniteNumber(age) && Number.isInteger(age) && age >= 0 && age <= MAX_MOON_AGE;

const resolveMoonPhotoIndex = (moonPhase: OptionalText, moonAge: OptionalNumber): number | undefined =>
  isUsableAge(moonAge) ? moonAge : MOON_PHASE_PHOTO_INDEX.get(moonPhase);

const resolveMoonPhotoSource = (index: number | undefined): MoonPhoto | null =>
  MOON_PHOTOS[index ?? -1] ?? null;

export function getMoonPhaseSvg(name: string, scheme: 'light' | 'dark'): string | undefined {
  const key = `${name}-${scheme}-32`;
  return svgMap[key] ?? localPhaseSvgs[key];
}

const hasMoonPhaseIcon = (name: OptionalText): name is string =>
  Boolean(name && getMoonPhaseSvg(name, 'light'));

/** The photo for the day's age or phase, else its phase icon, else null. */
export function resolveMoonArtwork(day: MoonDay | null | undefined): MoonArt | null {
  const source = resolveMoonPhotoSource(resolveMoonPhotoIndex(day?.moonPhase, day?.moonAge));
  if (source) return { kind: 'photo', source };
  const name = day?.moonPhaseIconName;
  return hasMoonPhaseIcon(name) ? { kind: 'icon', name } : null;
}
