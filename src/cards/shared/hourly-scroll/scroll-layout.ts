import type { Hour } from '@/graphql/documents/forecast';
import { isSunEvent } from '@/weather/card-texts';

const TILE_WIDTH = 56;
export const TILE_GAP = 8;
const MIN_TILE_HEIGHT = 106;
const MAX_TILE_HEIGHT = 128;
/** A tap within this many points of an edge pages the strip. */
const EDGE_ZONE = 44;
/** A tile still counts as visible with half of it cut off. */
const VISIBLE_SHARE = 0.5;

/** -1 pages to earlier hours, 1 to later ones. */
export type PageDirection = -1 | 1;

type StripLayout = { tileWidth: number; count: number; edgePadding: number };
export type StripViewport = { offset: number; width: number };

export const tileWidthAt = (fontScale: number) => Math.round(TILE_WIDTH * fontScale);

const itemLength = ({ tileWidth }: StripLayout) => tileWidth + TILE_GAP;

export const contentWidth = (layout: StripLayout): number =>
  layout.count * itemLength(layout) - TILE_GAP + 2 * layout.edgePadding;

/** The heights chart the temperature. An hour without one gets the minimum. */
export function tileHeights(hours: Hour[]): number[] {
  const temperatures = hours.flatMap((hour) => (isSunEvent(hour) ? [] : (hour.temperature?.value ?? [])));
  const lowest = Math.min(...temperatures);
  const range = Math.max(...temperatures) - lowest || 1;
  return hours.map(({ temperature }) => {
    const value = temperature?.value;
    if (value == null || temperatures.length === 0) return MIN_TILE_HEIGHT;
    return Math.round(MIN_TILE_HEIGHT + ((MAX_TILE_HEIGHT - MIN_TILE_HEIGHT) * (value - lowest)) / range);
  });
}

export function firstVisibleTile({ offset }: StripViewport, layout: StripLayout): number {
  const cutOff = offset - layout.edgePadding - layout.tileWidth * VISIBLE_SHARE;
  return Math.min(Math.max(0, Math.ceil(cutOff / itemLength(layout))), layout.count - 1);
}

/** One tile stays in view. */
const pageStep = (visibleCount: number): number => Math.max(1, visibleCount - 1);

const nextPageIndex = (current: number, direction: PageDirection, step: number, lastIndex: number): number =>
  Math.min(lastIndex, Math.max(0, current + direction * step));

/** The scroll offset after paging. The last page scrolls to the very end, padding included. */
export function pagedOffset(direction: PageDirection, view: StripViewport, layout: StripLayout): number {
  const end = Math.max(0, contentWidth(layout) - view.width);
  const visibleCount = Math.max(1, Math.floor(view.width / itemLength(layout)));
  const lastIndex = layout.count - 1;
  const first = firstVisibleTile(view, layout);
  const target = nextPageIndex(first, direction, pageStep(visibleCount), lastIndex);
  const isLastPage = direction === 1 && target + visibleCount > lastIndex;
  return isLastPage ? end : Math.min(end, target * itemLength(layout));
}

/** Null for a tap away from both edges. */
export function edgeTapDirection(
  x: number,
  containerWidth: number,
  isRTL: boolean,
): 'earlier' | 'later' | null {
  if (containerWidth === 0) return null;
  const distanceToStart = isRTL ? containerWidth - x : x;
  if (distanceToStart <= EDGE_ZONE) return 'earlier';
  return containerWidth - distanceToStart <= EDGE_ZONE ? 'later' : null;
}
