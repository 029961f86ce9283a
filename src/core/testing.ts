/** The whole window of a phone, with nothing of the system over it. */
export const fullWindow = {
  frame: { x: 0, y: 0, width: 412, height: 870 },
  insets: { top: 0, right: 0, bottom: 0, left: 0 },
};

/**
 * The document of a test has no layout. This gives every view the box that the test tells, and has the views report
 * their boxes as they do in a browser.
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
