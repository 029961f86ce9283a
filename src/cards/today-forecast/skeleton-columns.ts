export const COLUMN_WIDTH = 56;
export const COLUMN_GAP = 8;
/** The card's padding, which the strip cancels. */
export const STRIP_INSET = 12;

const MIN_COLUMNS = 5;
/** Imitates a temperature curve. */
const heights = [106, 112, 118, 124, 128, 124, 118, 112];

export const columnHeight = (column: number): number => heights[column % heights.length]!;

/** As many columns as it takes to reach the end of the strip; the last one may be cut off. */
export const columnsToFill = (stripWidth: number): number =>
  Math.max(MIN_COLUMNS, Math.ceil((stripWidth - 2 * STRIP_INSET + COLUMN_GAP) / (COLUMN_WIDTH + COLUMN_GAP)));
