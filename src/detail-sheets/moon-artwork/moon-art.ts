import { svgMap } from '@design-system/icons/multicolor-icons';
import { localPhaseSvgs } from './local-phase-svgs';

export type MoonFields = {
  moonPhase?: string | null;
  /** Days since new moon. */
  moonAge?: number | null;
  moonPhaseIconName?: string | null;
};

/** What shows the moon of a day: the photo of its age, or else the icon of its phase. */
export type MoonArt = { kind: 'photo'; age: number } | { kind: 'icon'; name: string };

const MAX_MOON_AGE = 29;

/** The age that stands for a phase where the service doesn't tell the age. */
const MOON_PHASE_PHOTO_INDEX = new Map<string | null | undefined, number>([
  ['NEW', 0],
  ['WAXING_CRESCENT', 4],
  ['FIRST_QUARTER', 7],
  ['WAXING_GIBBOUS', 11],
  ['FULL', 14],
  ['WANING_GIBBOUS', 18],
  ['THIRD_QUARTER', 22],
  ['WANING_CRESCENT', 26],
]);

const isPhotographed = (age: number | null | undefined): age is number =>
  Number.isInteger(age) && age! >= 0 && age! <= MAX_MOON_AGE;

export const moonIcon = (name: string, scheme: 'light' | 'dark'): string | undefined =>
  svgMap[`${name}-${scheme}-32`] ?? (name === 'NewMoon' ? localPhaseSvgs[scheme] : undefined);

const resolveMoonPhotoIndex = ({ moonAge, moonPhase }: MoonFields): number | undefined =>
  isPhotographed(moonAge) ? moonAge : MOON_PHASE_PHOTO_INDEX.get(moonPhase);

/** Null where the service says nothing that can be drawn. */
export function resolveMoonArtwork(day: MoonFields | null | undefined): MoonArt | null {
  if (!day) return null;
  const age = resolveMoonPhotoIndex(day);
  if (age !== undefined) return { kind: 'photo', age };
  const name = day.moonPhaseIconName;
  return name && moonIcon(name, 'light') ? { kind: 'icon', name } : null;
}
