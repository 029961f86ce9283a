import { DEFAULT_MAX_FONT_SCALE } from '@design-system/typography/font-scaling-limits';

/** How the rows share their width, in points: the same for all, so that their columns line up. */
export type RowLayout = {
  dayWidth: number;
  temperatureWidth: number;
  precipitationWidth: number;
  /** Icon and temperatures stand on a line of their own. */
  isCompact: boolean;
  /** 0 where there is no room for the bar between the temperatures. */
  trackWidth: number;
};

export const ICON_BOX = { width: 32, gap: 6 };
/** Between the temperatures and the bar, or between the two of them. */
export const TEMPERATURE_GAP = { withTrack: 4, alone: 12 };

const LONGEST_TRACK = 96;
/** A shorter track would tell nothing. */
const SHORTEST_TRACK = 24;
/** All spacing of a row, and the chevron. */
const RESERVED = { oneLine: 72, twoLines: 64 };
const DAY_WIDTH = { least: 64, preferred: 80, most: 120 };

const trackIn = (room: number) => (room < SHORTEST_TRACK ? 0 : Math.min(LONGEST_TRACK, room));

/** In a narrow row the bar gives way first, then the day's name, and last the row takes a second line. */
export function computeRowLayout(rowWidth: number, fontScale: number): RowLayout {
  const scale = Math.min(Math.max(fontScale, 1), DEFAULT_MAX_FONT_SCALE);
  const temperatureWidth = 36 * scale;
  const precipitationWidth = 34 * scale;
  const widths = { temperatureWidth, precipitationWidth };
  const unclaimed = rowWidth - ICON_BOX.width - ICON_BOX.gap - precipitationWidth - 2 * temperatureWidth;

  // For the name and the bar; without a bar the temperatures stand further apart.
  const room = unclaimed - RESERVED.oneLine;
  const withoutTrack = TEMPERATURE_GAP.alone - 2 * TEMPERATURE_GAP.withTrack;
  const trackWidth =
    trackIn(room - DAY_WIDTH.preferred * scale) || trackIn(room - DAY_WIDTH.least * scale - withoutTrack);
  const dayWidth = Math.min(DAY_WIDTH.most * scale, room - (trackWidth || withoutTrack));
  if (dayWidth >= DAY_WIDTH.least * scale) return { ...widths, dayWidth, trackWidth, isCompact: false };
  return { ...widths, dayWidth, trackWidth: trackIn(unclaimed - RESERVED.twoLines), isCompact: true };
}

// Three figures take a smaller size than two, so that the sign after them still fits.
export const precipitationFontSize = (figures: string): number =>
  Math.round(16 * Math.min(1, 34 / (figures.length * 9.5 + 15)));
export const temperatureFontSize = (figures: string): number => (/\d{3}/.test(figures) ? 14 : 16);
