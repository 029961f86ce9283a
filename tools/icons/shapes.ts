// Flat shapes for the weather icons. Paper.js' boolean operations keep round edges as a few long curves.

import paper from 'paper';

paper.setup(new paper.Size(24, 24));

export type Shape = paper.PathItem;
export type Position = [x: number, y: number];

/** The point at a distance and an angle from another: 0 degrees is to the right, 90 above it. */
export function polar([x, y]: Position, distance: number, degrees: number): Position {
  const angle = (degrees * Math.PI) / 180;
  return [x + distance * Math.cos(angle), y - distance * Math.sin(angle)];
}

export const disc = ([x, y]: Position, radius: number): Shape =>
  new paper.Path.Circle(new paper.Point(x, y), radius);

export const oval = ([x, y]: Position, width: number, height: number): Shape =>
  new paper.Path.Ellipse({ center: [x, y], size: [width, height] });

export const box = (left: number, top: number, right: number, bottom: number): Shape =>
  new paper.Path.Rectangle(new paper.Point(left, top), new paper.Point(right, bottom));

export const polygon = (points: Position[]): Shape => new paper.Path({ segments: points, closed: true });

/** The closed outlines of an SVG path. */
export function outlines(pathData: string, scale: number): Shape[] {
  const path = new paper.CompoundPath(pathData);
  path.scale(scale, [0, 0]);
  return path.removeChildren() as paper.Path[];
}

export const union = (shapes: Shape[]): Shape => shapes.reduce((whole, shape) => whole.unite(shape));

/** A line with round ends. */
export function capsule(start: Position, end: Position, width: number): Shape {
  const along = new paper.Point(end[0] - start[0], end[1] - start[1]);
  const { x, y } = along.normalize(width / 2).rotate(90, new paper.Point(0, 0));
  const body = polygon([
    [start[0] + x, start[1] + y],
    [end[0] + x, end[1] + y],
    [end[0] - x, end[1] - y],
    [start[0] - x, start[1] - y],
  ]);
  return union([body, disc(start, width / 2), disc(end, width / 2)]);
}

/** A polygon with its edge moved outward and its corners rounded. */
export const offsetPolygon = (points: Position[], by: number): Shape =>
  union([
    polygon(points),
    ...points.map((point, i) => capsule(point, points[(i + 1) % points.length]!, 2 * by)),
  ]);

/** Subtracts `hole`, and removes the slivers that the subtraction may leave. */
export function cutOut(shape: Shape, hole: Shape): Shape {
  const rest = shape.subtract(hole);
  const slivers = rest.children?.filter((part) => Math.abs((part as paper.Path).area) < 0.5) ?? [];
  for (const sliver of slivers) sliver.remove();
  return rest;
}

/** A horizontal line with round ends whose right end curls back over 236 degrees. */
export function hook(
  [left, y]: Position,
  right: number,
  radius: number,
  turn: 'up' | 'down',
  width: number,
): Shape {
  const side = turn === 'up' ? -1 : 1;
  const centre: Position = [right, y + side * radius];
  const at = (angle: number, distance: number) =>
    new paper.Point(polar(centre, distance, side * (90 - angle)));
  const curl = new paper.Path.Arc(
    at(0, radius + width / 2),
    at(118, radius + width / 2),
    at(236, radius + width / 2),
  );
  curl.lineTo(at(236, radius - width / 2));
  curl.arcTo(at(118, radius - width / 2), at(0, radius - width / 2));
  curl.closePath();
  const tip = at(236, radius);
  return union([curl, capsule([left, y], [right, y], width), disc([tip.x, tip.y], width / 2)]);
}
