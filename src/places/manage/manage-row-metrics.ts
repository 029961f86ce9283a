import { DEFAULT_MAX_FONT_SCALE, isLargeTextLayout } from '@packages/design-system';

const LABEL_LINE_HEIGHT = 20;
const LABEL_CLEARANCE = 16;
const MANAGE_LOCATION_CARD_MIN_HEIGHT = 56;
export const MANAGE_LOCATION_ROW_GAP = 8;

/** The sortable list needs the row height up front, so it is computed from the font scale. */
export function getManageLocationRowMetrics(fontScale: number, contentSizeCategory?: string) {
  const labelLines = isLargeTextLayout(contentSizeCategory, fontScale) ? 2 : 1;
  const lineHeight = Math.ceil(LABEL_LINE_HEIGHT * Math.min(fontScale, DEFAULT_MAX_FONT_SCALE));
  const cardMinHeight = Math.max(MANAGE_LOCATION_CARD_MIN_HEIGHT, lineHeight * labelLines + LABEL_CLEARANCE);
  return { labelLines, cardMinHeight, rowHeight: cardMinHeight + MANAGE_LOCATION_ROW_GAP };
}
