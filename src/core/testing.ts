/** `initialMetrics` for `SafeAreaProvider`: a phone without insets. */
export const fullWindow = {
  frame: { x: 0, y: 0, width: 412, height: 870 },
  insets: { top: 0, right: 0, bottom: 0, left: 0 },
};

/**
 * The test DOM has no layout. This gives each element the box that `boxOf` returns, and makes `onLayout` fire through
 * a fake `ResizeObserver`.
 */
export function stubLayout(boxOf: (view: HTMLElement) => DOMRect) {
  const { prototype } = HTMLElement;
  vi.spyOn(prototype, 'getBoundingClientRect').mockImplementation(function (this: HTMLElement) {
    return boxOf(this);
  });
  for (const [property, side] of [
    ['offsetWidth', 'width'],
    ['offsetHeight', 'height'],
  ] as const)
    vi.spyOn(prototype, property, 'get').mockImplementation(function (this: HTMLElement) {
      return boxOf(this)[side];
    });
  vi.stubGlobal(
    'ResizeObserver',
    class {
      constructor(private readonly report: (entries: object[]) => void) {}
      observe = (target: HTMLElement) => this.report([{ target }]);
      unobserve() {}
    },
  );
}
