import { createStrayPressCheck } from './stray-press';

type Step = [control: string, timeMs: number, x: number, isStray: boolean];

it.each<[string, Step[]]>([
  [
    'drops a second press on another control',
    [
      ['Settings', 0, 10, false],
      ['Light', 399, 20, true],
    ],
  ],
  [
    'keeps a second press on the same control',
    [
      ['Day', 0, 10, false],
      ['Day', 100, 10, false],
    ],
  ],
  [
    'keeps a later press',
    [
      ['Remove 1', 0, 10, false],
      ['Remove 2', 400, 10, false],
    ],
  ],
  [
    'keeps a press beside the first',
    [
      ['Dot 1', 0, 10, false],
      ['Dot 2', 100, 27, false],
    ],
  ],
  [
    'drops a third press of the same burst',
    [
      ['Remove 1', 0, 10, false],
      ['Remove 2', 300, 10, true],
      ['Remove 2', 600, 10, true],
    ],
  ],
  [
    'keeps presses without a position',
    [
      ['Remove 1', 0, NaN, false],
      ['Remove 2', 1, NaN, false],
    ],
  ],
])('%s', (_, steps) => {
  const isStrayPress = createStrayPressCheck();
  for (const [control, timeMs, x, isStray] of steps)
    expect(isStrayPress({ control, timeMs, x, y: 0 })).toBe(isStray);
});
