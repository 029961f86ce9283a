import type { MoonDay } from './moon-art';

/** Consecutive days with the same phase. */
export type MoonPhaseSpan = {
  phase: string;
  text: string;
  iconName: string | null;
  startTime: number | null;
  startDateText: string;
  startMonthDayText: string;
  endMonthDayText: string;
  startsToday: boolean;
  dayCount: number;
};

type PhaseDay = MoonDay & { moonPhase: string; moonPhaseText: string };

export const hasMoonPhase = (day: MoonDay | null | undefined): day is PhaseDay =>
  Boolean(day?.moonPhase && day.moonPhaseText);

const startSpan = (day: PhaseDay, startsToday: boolean): MoonPhaseSpan => ({
  phase: day.moonPhase,
  text: day.moonPhaseText,
  iconName: day.moonPhaseIconName ?? null,
  startTime: day.forecastTime ?? null,
  startDateText: day.dateText ?? '',
  startMonthDayText: day.monthDayText ?? '',
  endMonthDayText: day.monthDayText ?? '',
  startsToday,
  dayCount: 1,
});

/** `days` starts with today. A day without a phase ends the current span. */
export function buildMoonPhaseSpans(days: readonly (MoonDay | null)[]): MoonPhaseSpan[] {
  const spans: MoonPhaseSpan[] = [];
  days.forEach((day, index) => {
    if (!hasMoonPhase(day)) return;
    const span = hasMoonPhase(days[index - 1]) ? spans.at(-1) : undefined;
    if (span?.phase !== day.moonPhase) {
      spans.push(startSpan(day, index === 0));
      return;
    }
    span.endMonthDayText = day.monthDayText ?? '';
    span.dayCount += 1;
  });
  return spans;
}
