import { isSunEvent } from '../../card-frame/card-texts';
import type { Hour } from './hour';

const TILE_WIDTH = 56;
export const TILE_GAP = 8;
const LOWEST_TILE = 106;
const HIGHEST_TILE = 128;
/** A tap this close to an end of the strip turns a page, in points. */
const EDGE_ZONE = 44;
/** A tile still counts as visible with half of it cut off. */
const VISIBLE_SHARE = 0.5;

/** Where the tiles of a strip lie, in points. */
export type StripLayout = { tileWidth: number; count: number; edgePadding: number };
/** The part of a strip that shows. */
export type StripView = { offset: number; width: number };

export const tileWidthAt = (fontScale: number) => Math.round(TILE_WIDTH * fontScale);

const pitch = ({ tileWidth }: StripLayout) => tileWidth + TILE_GAP;

export const contentWidth = (layout: StripLayout): number =>
  layout.count * pitch(layout) - TILE_GAP + 2 * layout.edgePadding;

/** The tops of the tiles draw the course of the temperature. An hour without one stays low. */
export function tileHeights(hours: Hour[]): number[] {
  const temperatures = hours.flatMap((hour) => (isSunEvent(hour) ? [] : (hour.temperature?.value ?? [])));
  const lowest = Math.min(...temperatures);
  const range = Math.max(...temperatures) - lowest || 1;
  return hours.map(({ temperature }) => {
    const value = temperature?.value;
    if (value == null || temperatures.length === 0) return LOWEST_TILE;
    return Math.round(LOWEST_TILE + ((HIGHEST_TILE - LOWEST_TILE) * (value - lowest)) / range);
  });
}

export function firstVisibleTile({ offset }: StripView, layout: StripLayout): number {
  const cutOff = offset - layout.edgePadding - layout.tileWidth * VISIBLE_SHARE;
  return Math.min(Math.max(0, Math.ceil(cutOff / pitch(layout))), layout.count - 1);
}

/** Where the strip goes by a page: one tile stays in view. The last page shows the very end. */
export function pagedOffset(direction: 1 | -1, view: StripView, layout: StripLayout): number {
  const end = Math.max(0, contentWidth(layout) - view.width);
  const visibleCount = Math.max(1, Math.floor(view.width / pitch(layout)));
  const first = firstVisibleTile(view, layout) + direction * Math.max(1, visibleCount - 1);
  const isLastPage = direction === 1 && first + visibleCount >= layout.count;
  return isLastPage ? end : Math.min(end, Math.max(0, first) * pitch(layout));
}

/** The page that a tap asks for: 1 for later hours, -1 for earlier ones, 0 for none. */
export function edgeTapDirection(x: number, width: number, isRTL: boolean): 1 | -1 | 0 {
  if (width === 0) return 0;
  const distanceToStart = isRTL ? width - x : x;
  if (distanceToStart <= EDGE_ZONE) return -1;
  return width - distanceToStart <= EDGE_ZONE ? 1 : 0;
}
