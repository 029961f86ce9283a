/*
 * Describes the moon for a local day: phase, age, lit share, rise and set, and the next milestone.
 * moonOf does the work, and moonSummary words its result as a headline and description. Rise, set
 * and milestone are functions, so their searches run only when called.
 */
import { DAY_SECONDS } from '../model/earth.ts';
import type { Day } from '../model/local-time.ts';
import {
  moonAge,
  moonIllumination,
  moonPhaseOf,
  moonTimes,
  nextMoonMilestone,
  type MoonPhase,
} from '../model/moon.ts';
import type { Summary } from '../wording/day-summaries.ts';
import type { PlaceContext } from './context.ts';

const phases: Record<MoonPhase, readonly [text: string, iconName: string]> = {
  NEW: ['New moon', 'NewMoon'],
  WAXING_CRESCENT: ['Waxing crescent', 'WaxingCrescent'],
  FIRST_QUARTER: ['First quarter', 'FirstQuarter'],
  WAXING_GIBBOUS: ['Waxing gibbous', 'WaxingGibbous'],
  FULL: ['Full moon', 'FullMoon'],
  WANING_GIBBOUS: ['Waning gibbous', 'WaningGibbous'],
  THIRD_QUARTER: ['Third quarter', 'ThirdQuarter'],
  WANING_CRESCENT: ['Waning crescent', 'WaningCrescent'],
};

/**
 * Counts from the end of the day and rounds up: a phase 0.4 days after it is "tomorrow", one 1.2
 * days after it is "in 2 days".
 */
function milestoneText(day: Day) {
  const { phase, time } = nextMoonMilestone(day.end);
  const days = Math.ceil((time - day.end) / DAY_SECONDS);
  return `${phases[phase][0]} ${days === 1 ? 'tomorrow' : `in ${days} days`}`;
}

/** The moon of a local day. */
export function moonOf(day: Day, { place, clock }: PlaceContext) {
  // The midpoint also suits days of 23 or 25 hours; age and lit share are both taken at this
  // moment.
  const noon = (day.start + day.end) / 2;
  const moonPhase = moonPhaseOf(day.start, day.end);
  const [moonPhaseText, moonPhaseIconName] = phases[moonPhase];
  const times = () => moonTimes(place.latitude, place.longitude, day.start, day.end);
  const timeText = (time: number | null) => (time === null ? null : clock.time(time));
  return {
    moonPhase,
    moonAge: Math.floor(moonAge(noon)),
    moonPhaseText,
    moonPhaseIconName,
    moonRiseTimeText: () => timeText(times().moonrise),
    moonSetTimeText: () => timeText(times().moonset),
    moonIlluminationText: `${Math.round(moonIllumination(noon) * 100)}%`,
    moonMilestoneText: () => milestoneText(day),
  };
}

export function moonSummary(day: Day, context: PlaceContext): Summary {
  const moon = moonOf(day, context);
  return {
    headlineText: `${moon.moonPhaseText}, ${moon.moonIlluminationText} lit`,
    descriptionText: `${moon.moonMilestoneText()}. Clear skies show it best.`,
  };
}
