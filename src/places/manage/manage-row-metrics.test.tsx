import { getManageLocationRowMetrics } from './manage-row-metrics';

it.each([
  [0.85, undefined, 1, 56, 64],
  [1.5, undefined, 1, 56, 64],
  [1.3, 'accessibility-medium', 2, 68, 76],
  [1.6, undefined, 2, 80, 88],
  [3, undefined, 2, 96, 104],
])('sizes rows for a font scale of %s (%s)', (scale, category, labelLines, cardMinHeight, rowHeight) => {
  expect(getManageLocationRowMetrics(scale, category)).toEqual({ labelLines, cardMinHeight, rowHeight });
});
