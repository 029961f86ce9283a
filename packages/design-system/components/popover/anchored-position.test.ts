/*
 * Checks where the panel lands for a given trigger, panel and viewport. Each case changes a few
 * fields of one base setup and compares the translation and the side chosen.
 */
import { type Anchoring, anchoredPosition } from './anchored-position';

/**
 * With these values the panel is centred at 100 + (40 - 80) / 2 = 80 and starts 10 points below
 * the trigger, at 130.
 */
const anchoring: Anchoring = {
  triggerRect: { x: 100, y: 100, width: 40, height: 20 },
  contentSize: { width: 80, height: 60 },
  viewportSize: { width: 400, height: 300 },
  placement: 'bottom',
  offset: 10,
  alignOffset: 0,
  avoidCollisions: true,
  collisionPadding: 12,
  width: 'content',
  sameWidth: false,
  arrowHeight: 12,
  arrowWidth: 22,
};

/**
 * The destructuring depends on the order of the transform: `translateX` first, then `translateY`.
 */
function place(changes: Partial<Anchoring>) {
  const { contentStyle, resolvedPlacement } = anchoredPosition({ ...anchoring, ...changes });
  const [{ translateX: x }, { translateY: y }] = contentStyle.transform as [
    { translateX: number },
    { translateY: number },
  ];
  return [x, y, resolvedPlacement];
}

// Above, the top edge is 100 - 10 - 60 = 30. Lined up with the end, the left edge is 100 - 40 + 4
// = 64.
it.each<[string, Partial<Anchoring>, [number, number, string]]>([
  ['below', {}, [80, 130, 'bottom-center']],
  ['above', { placement: 'top' }, [80, 30, 'top-center']],
  ['at the end, lined up with the start', { placement: 'end-start' }, [150, 100, 'end-start']],
  ['lined up with the end', { align: 'end', alignOffset: 4 }, [64, 130, 'bottom-end']],
])('places the panel %s', (_, changes, expected) => {
  expect(place(changes)).toEqual(expected);
});

// Above the trigger there are 100 - 10 - 12 = 78 points of room and below it 288 - 130 = 158. A
// height of 80 therefore flips, and a height of 900 takes the larger side.
it.each<[string, Partial<Anchoring>, [number, number, string]]>([
  [
    'flips to the opposite side when it does not fit',
    { contentSize: { width: 80, height: 80 }, placement: 'top' },
    [80, 130, 'bottom-center'],
  ],
  [
    'goes below when neither side has room',
    { contentSize: { width: 300, height: 60 }, placement: 'start' },
    [12, 130, 'bottom-center'],
  ],
  [
    'keeps the largest part in view when it fits nowhere',
    { contentSize: { width: 80, height: 900 }, placement: 'top' },
    [80, 130, 'bottom-center'],
  ],
  [
    'keeps the collision padding',
    { triggerRect: { x: 0, y: 100, width: 20, height: 20 } },
    [12, 130, 'bottom-center'],
  ],
  [
    'overflows the viewport without avoidCollisions',
    { avoidCollisions: false, triggerRect: { x: 0, y: 100, width: 20, height: 20 } },
    [-30, 130, 'bottom-center'],
  ],
])('%s', (_, changes, expected) => {
  expect(place(changes)).toEqual(expected);
});

// `PopoverContent` keeps the panel transparent as long as this flag is false.
it('waits for the trigger to be measured', () => {
  expect(anchoredPosition({ ...anchoring, triggerRect: null }).anchorReady).toBe(false);
});
