type Point = { x: number; y: number };
type PositionResolver = (moduleName: string) => number | undefined;

let activeResolver: PositionResolver | undefined;

/** The page in front tells where its modules are. The returned function ends that, unless another page has taken over. */
export function setActiveModulePositions(resolver: PositionResolver): () => void {
  activeResolver = resolver;
  return () => {
    if (activeResolver === resolver) activeResolver = undefined;
  };
}

/** The place of a module on the visible page, counted from 1. */
export const getModulePosition: PositionResolver = (moduleName) => activeResolver?.(moduleName);

/** Numbers the modules from top to bottom, and from left to right within a row. */
export function rankModules(layouts: ReadonlyMap<string, Point>): Map<string, number> {
  const inReadingOrder = [...layouts].sort(([, a], [, b]) => Math.round(a.y) - Math.round(b.y) || a.x - b.x);
  return new Map(inReadingOrder.map(([name], index) => [name, index + 1]));
}
