import type { TransformsStyle } from 'react-native';

export type Size = { width: number; height: number };
export type Rect = Size & { x: number; y: number };
type Insets = { top: number; bottom: number; left: number; right: number };

type Side = 'top' | 'bottom' | 'start' | 'end';
type Alignment = 'start' | 'center' | 'end';
type Placement = Side | `${Side}-${Alignment}`;
/** "content" is the panel's own width; a number fixes it. */
type PanelWidth = 'content' | number;

export type PositionSettings = {
  /** The side of the trigger on which the panel opens. */
  placement: Placement;
  align?: Alignment;
  /** The gap between trigger and panel, in points. */
  offset: number;
  alignOffset: number;
  avoidCollisions: boolean;
  /** The margin to the edges of the viewport, in points. */
  collisionPadding: number;
  width: PanelWidth;
  /** Makes the panel as wide as its trigger. */
  sameWidth: boolean;
  insets?: Partial<Insets>;
};

export type Anchoring = PositionSettings & {
  triggerRect: Rect | null;
  /** The panel's size without a height limit. */
  contentSize: Size;
  /** Until it is measured, the viewport counts as unbounded. */
  viewportSize?: Size;
  arrowHeight: number;
  arrowWidth: number;
};

export type AnchoredPosition = {
  contentStyle: TransformsStyle & { width?: number };
  arrowStyle: TransformsStyle;
  anchorReady: boolean;
  resolvedPlacement: Placement;
  maxWidth?: number;
  maxHeight?: number;
};

type Axis = 'x' | 'y';
type Point = Record<Axis, number>;
type Range = { from: number; to: number };

const sides: Record<Side, { axis: Axis; isBefore: boolean; opposite: Side; arrowTurn: string }> = {
  top: { axis: 'y', isBefore: true, opposite: 'bottom', arrowTurn: '180deg' },
  bottom: { axis: 'y', isBefore: false, opposite: 'top', arrowTurn: '0deg' },
  start: { axis: 'x', isBefore: true, opposite: 'end', arrowTurn: '90deg' },
  end: { axis: 'x', isBefore: false, opposite: 'start', arrowTurn: '-90deg' },
};
const lengthOf = { x: 'width', y: 'height' } as const;
const across = { x: 'y', y: 'x' } as const;

/** Clamps a span into a range. If it is too long, its start stays in view. */
const clampStart = (start: number, length: number, { from, to }: Range) =>
  Math.max(from, Math.min(start, to - length));

export const sideOf = (placement: Placement) => placement.split('-')[0] as Side;

/** Positions the panel beside its trigger, and the arrow on the panel's edge. */
export function anchoredPosition(anchoring: Anchoring): AnchoredPosition {
  const { triggerRect: trigger, contentSize: natural, viewportSize, offset, avoidCollisions } = anchoring;
  const [wantedSide, placedAlignment = 'center'] = anchoring.placement.split('-') as [Side, Alignment?];
  const alignment = anchoring.align ?? placedAlignment;
  if (!trigger)
    return {
      contentStyle: {},
      arrowStyle: {},
      anchorReady: false,
      resolvedPlacement: `${wantedSide}-${alignment}`,
    };

  const free = freeRanges(anchoring);
  const room = (side: Side) => {
    const { axis, isBefore } = sides[side];
    const edge = trigger[axis] + (isBefore ? -offset : trigger[lengthOf[axis]] + offset);
    return isBefore ? edge - free[axis].from : free[axis].to - edge;
  };
  const side = avoidCollisions ? fittingSide(wantedSide, natural, room) : wantedSide;
  const { axis: main, isBefore } = sides[side];
  const cross = across[main];

  const maxWidth = free.x.to - free.x.from;
  const maxHeight = main === 'y' ? room(side) : free.y.to - free.y.from;
  const isLimited = avoidCollisions && viewportSize !== undefined;
  const size = isLimited ? { width: natural.width, height: Math.min(natural.height, maxHeight) } : natural;

  const position = {
    [main]: isBefore
      ? trigger[main] - offset - size[lengthOf[main]]
      : trigger[main] + trigger[lengthOf[main]] + offset,
    [cross]: alignedStart(alignment, trigger, size, cross) + anchoring.alignOffset,
  } as Point;
  if (avoidCollisions) position[cross] = clampStart(position[cross], size[lengthOf[cross]], free[cross]);

  return {
    // A transform, not `left` and `top`: those would squeeze the panel near the far edge of the layer.
    contentStyle: {
      width: fixedWidth(anchoring, trigger),
      transform: [{ translateX: position.x }, { translateY: position.y }],
    },
    arrowStyle: arrowStyle(anchoring, side, trigger, position, size),
    anchorReady: true,
    resolvedPlacement: `${side}-${alignment}`,
    ...(isLimited && { maxWidth, maxHeight }),
  };
}

/** The first side that fits, starting with the requested one; otherwise the larger of top and bottom. */
function fittingSide(wanted: Side, { width, height }: Size, room: (side: Side) => number): Side {
  const candidates = [...new Set([wanted, sides[wanted].opposite, 'bottom' as const, 'top' as const])];
  const fitting = candidates.find((side) => room(side) >= (sides[side].axis === 'x' ? width : height));
  return fitting ?? (room('top') > room('bottom') ? 'top' : 'bottom');
}

function freeRanges({ viewportSize, insets, collisionPadding }: Anchoring): Record<Axis, Range> {
  const { top = 0, bottom = 0, left = 0, right = 0 } = insets ?? {};
  const { width, height } = viewportSize ?? { width: Infinity, height: Infinity };
  const range = (start: number, length: number, end: number) => ({
    from: viewportSize ? start + collisionPadding : -Infinity,
    to: length - end - collisionPadding,
  });
  return { x: range(left, width, right), y: range(top, height, bottom) };
}

function fixedWidth({ width, sameWidth }: Anchoring, trigger: Rect): number | undefined {
  if (sameWidth) return trigger.width;
  return width === 'content' ? undefined : width;
}

function alignedStart(alignment: Alignment, trigger: Rect, content: Size, axis: Axis): number {
  const spare = trigger[lengthOf[axis]] - content[lengthOf[axis]];
  const share = { start: 0, center: 0.5, end: 1 }[alignment];
  return trigger[axis] + spare * share;
}

/** The arrow covers the panel's border by this much, so that they read as one shape. */
const ARROW_OVERLAP = 1;

/** The arrow is drawn pointing up and rotated about its centre, which lies half its height outside the panel. */
function arrowStyle(
  { arrowWidth, arrowHeight }: Anchoring,
  side: Side,
  trigger: Rect,
  panel: Point,
  size: Size,
): TransformsStyle {
  const { axis, isBefore, arrowTurn } = sides[side];
  const cross = across[axis];
  const target = trigger[cross] + trigger[lengthOf[cross]] / 2 - panel[cross];
  const distance = arrowHeight / 2 - ARROW_OVERLAP;
  const centre = {
    [axis]: isBefore ? size[lengthOf[axis]] + distance : -distance,
    // Clear of the panel's round corners.
    [cross]: clampStart(target, 0, { from: arrowWidth, to: size[lengthOf[cross]] - arrowWidth }),
  } as Point;
  return {
    transform: [
      { translateX: centre.x - arrowWidth / 2 },
      { translateY: centre.y - arrowHeight / 2 },
      { rotate: arrowTurn },
    ],
  };
}
