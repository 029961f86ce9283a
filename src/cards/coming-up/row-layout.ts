import { DEFAULT_MAX_FONT_SCALE } from '@design-system/typography/font-scaling-limits';

/** How the rows share their width, in points: the same for all, so that their columns line up. */
export type RowLayout = {
  dayWidth: number;
  /** For the icon and the chance of rain together. */
  iconBlockWidth: number;
  tempSlotWidth: number;
  /** Icon and temperatures stand on a line of their own. */
  compact: boolean;
  /** 0 where there is no room for the bar between the temperatures. */
  trackWidth: number;
};

export const ICON_BOX = { width: 32, gap: 6 };
/** Between the temperatures and the bar, or between the two of them. */
export const TEMPERATURE_GAP = { withTrack: 4, alone: 12 };

const MAX_TEMP_TRACK_WIDTH = 96;
/** A shorter track would tell nothing. */
const MIN_USABLE_TRACK_WIDTH = 24;
/** All spacing of a row, and the chevron. */
const ROW_FIXED_RESERVED = { oneLine: 72, twoLines: 64 };
const DAY_WIDTH = { least: 64, preferred: 80, most: 120 };
const PRECIP_SLOT_WIDTH = 34;
const TEMP_SLOT_WIDTH = 36;

const clampTempFontScale = (fontScale: number): number =>
  Math.min(Math.max(fontScale, 1), DEFAULT_MAX_FONT_SCALE);

const trackIn = (room: number) => (room < MIN_USABLE_TRACK_WIDTH ? 0 : Math.min(MAX_TEMP_TRACK_WIDTH, room));

/** In a narrow row the bar gives way first, then the day's name, and last the row takes a second line. */
export function computeRowLayout(rowWidth: number, fontScale: number): RowLayout {
  const scale = clampTempFontScale(fontScale);
  const tempSlotWidth = TEMP_SLOT_WIDTH * scale;
  const iconBlockWidth = ICON_BOX.width + ICON_BOX.gap + PRECIP_SLOT_WIDTH * scale;
  const unclaimed = rowWidth - iconBlockWidth - 2 * tempSlotWidth;

  // For the name and the bar; without a bar the temperatures stand further apart.
  const room = unclaimed - ROW_FIXED_RESERVED.oneLine;
  const withoutTrack = TEMPERATURE_GAP.alone - 2 * TEMPERATURE_GAP.withTrack;
  const trackWidth =
    trackIn(room - DAY_WIDTH.preferred * scale) || trackIn(room - DAY_WIDTH.least * scale - withoutTrack);
  const dayWidth = Math.min(DAY_WIDTH.most * scale, room - (trackWidth || withoutTrack));
  const compact = dayWidth < DAY_WIDTH.least * scale;
  return {
    dayWidth,
    iconBlockWidth,
    tempSlotWidth,
    compact,
    trackWidth: compact ? trackIn(unclaimed - ROW_FIXED_RESERVED.twoLines) : trackWidth,
  };
}

// Three figures take a smaller size than two, so that the sign after them still fits.
export const precipitationFontSize = (figures: string): number =>
  Math.round(16 * Math.min(1, PRECIP_SLOT_WIDTH / (figures.length * 9.5 + 15)));
export const temperatureFontSize = (figures: string): number => (/\d{3}/.test(figures) ? 14 : 16);
