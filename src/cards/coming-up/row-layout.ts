import { DEFAULT_MAX_FONT_SCALE } from '@packages/design-system/typography/font-scaling-limits';

/** In points, and shared by all rows so that they line up. */
export type RowLayout = {
  dayWidth: number;
  /** The icon and the precipitation probability together. */
  iconBlockWidth: number;
  tempSlotWidth: number;
  tempFontSize: number;
  /** The icon and the temperatures wrap to a second line. */
  compact: boolean;
  /** 0 where there is no room for the bar between the temperatures. */
  trackWidth: number;
};

export const ICON_BOX = { width: 32, gap: 6 };
/** Between the temperatures and the bar, or between the two of them. */
export const TEMPERATURE_GAP = { withTrack: 4, alone: 12 };

const MAX_TEMP_TRACK_WIDTH = 96;
const MIN_USABLE_TRACK_WIDTH = 24;
/** A row's padding, gaps and chevron. */
const ROW_FIXED_RESERVED = { oneLine: 72, twoLines: 64 };
const DAY_WIDTH = { min: 64, preferred: 80, max: 120 };
const PRECIP_SLOT_WIDTH = 34;
const TEMP_SLOT_WIDTH = 36;
const FONT_SIZE = 16;

const clampTempFontScale = (fontScale: number): number =>
  Math.min(Math.max(fontScale, 1), DEFAULT_MAX_FONT_SCALE);

const fitTrack = (room: number) => (room < MIN_USABLE_TRACK_WIDTH ? 0 : Math.min(MAX_TEMP_TRACK_WIDTH, room));

/** `textWidth` is that at the normal font size. */
const fitFontSize = (textWidth: number, slotWidth: number): number =>
  Math.round(FONT_SIZE * Math.min(1, slotWidth / textWidth));

export const precipitationFontSize = (digits: string): number =>
  fitFontSize(digits.length * 9.5 + 15, PRECIP_SLOT_WIDTH);

/** Tabular figures make the minus sign as wide as a digit. French has a narrower space before the °. */
export const temperatureFontSize = (text: string): number =>
  fitFontSize(text.length * 10 - (/\s/.test(text) ? 6 : 0), TEMP_SLOT_WIDTH);

/**
 * As the row narrows, the day's name shrinks and the bar disappears; at last the row wraps to two lines. The font size is
 * one at which each of the `temperatures` fits.
 */
export function computeRowLayout(
  rowWidth: number,
  fontScale: number,
  temperatures: string[] = [],
): RowLayout {
  const scale = clampTempFontScale(fontScale);
  const tempSlotWidth = TEMP_SLOT_WIDTH * scale;
  const iconBlockWidth = ICON_BOX.width + ICON_BOX.gap + PRECIP_SLOT_WIDTH * scale;
  const unclaimed = rowWidth - iconBlockWidth - 2 * tempSlotWidth;

  // What is left for the name and the bar. Without a bar, the temperatures have a wider gap.
  const room = unclaimed - ROW_FIXED_RESERVED.oneLine;
  const withoutTrack = TEMPERATURE_GAP.alone - 2 * TEMPERATURE_GAP.withTrack;
  const trackWidth =
    fitTrack(room - DAY_WIDTH.preferred * scale) || fitTrack(room - DAY_WIDTH.min * scale - withoutTrack);
  const dayWidth = Math.min(DAY_WIDTH.max * scale, room - (trackWidth || withoutTrack));
  const compact = dayWidth < DAY_WIDTH.min * scale;
  return {
    dayWidth,
    iconBlockWidth,
    tempSlotWidth,
    tempFontSize: Math.min(FONT_SIZE, ...temperatures.map(temperatureFontSize)),
    compact,
    trackWidth: compact ? fitTrack(unclaimed - ROW_FIXED_RESERVED.twoLines) : trackWidth,
  };
}
