type Point = { x: number; y: number };
type PositionResolver = (moduleName: string) => number | undefined;

let activeResolver: PositionResolver | undefined;

/** Installs the current page's resolver. The returned function removes it, unless another has replaced it. */
export function setActiveModulePositions(resolver: PositionResolver): () => void {
  activeResolver = resolver;
  return () => {
    if (activeResolver === resolver) activeResolver = undefined;
  };
}

/** The 1-based position of a module on the current page. */
export const getModulePosition: PositionResolver = (moduleName) => activeResolver?.(moduleName);

/** Numbers the modules from top to bottom, and from left to right within a row. */
export function rankModules(layouts: ReadonlyMap<string, Point>): Map<string, number> {
  const inReadingOrder = [...layouts].sort(([, a], [, b]) => Math.round(a.y) - Math.round(b.y) || a.x - b.x);
  return new Map(inReadingOrder.map(([name], index) => [name, index + 1]));
}
