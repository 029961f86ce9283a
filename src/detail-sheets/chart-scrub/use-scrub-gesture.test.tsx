/*
 * Drives the scrub gesture with synthetic touch events on a rendered chart and checks the
 * callbacks it fires. Each case goes through `touch`, which mounts a chart, replays a path of
 * points and returns a log of reported slots and `'end'` marks in the order they arrived. With 12
 * slots on 240 points, a slot is 20 points wide, so an x of 45 lies in slot 2.
 */
import { act, render } from '@testing-library/react';
import { View } from 'react-native';
import { GestureDetector, GestureHandlerRootView } from 'react-native-gesture-handler';
import { stubLayout } from '@/core/testing';
import { useScrubGesture } from './use-scrub-gesture';

type Point = [x: number, y: number];

/** The chart is 240 points wide and begins at the left edge of the window. */
beforeEach(() => stubLayout(() => new DOMRect(0, 0, 240, 100)));

type Options = Parameters<typeof useScrubGesture>[0];

/**
 * The first point is the touch-down, the others are moves, and the touch lifts at the last point.
 * The options are spread after the defaults, so a case can replace `count` or switch on
 * `activateOnTouch`.
 */
async function touch(options: Partial<Options>, points: Point[]) {
  // Slots and ends share one list, so a test also fails when the end comes before a slot or comes
  // twice.
  const events: (number | 'end')[] = [];
  function Chart() {
    const { gesture, onLayout } = useScrubGesture({
      count: 12,
      onIndexChange: (index) => events.push(index),
      onEnd: () => events.push('end'),
      ...options,
    });
    return (
      <GestureDetector gesture={gesture}>
        <View testID="chart" onLayout={onLayout} />
      </GestureDetector>
    );
  }
  const { getByTestId } = render(
    <GestureHandlerRootView>
      <Chart />
    </GestureHandlerRootView>,
  );
  // GestureDetector attaches the gesture asynchronously.
  await act(() => new Promise((resolve) => setTimeout(resolve)));
  const chart = getByTestId('chart');
  const send = (type: string, [clientX, clientY]: Point) =>
    act(async () => {
      chart.dispatchEvent(
        new PointerEvent(type, {
          clientX,
          clientY,
          pointerId: 1,
          pointerType: 'touch',
          button: 0,
          bubbles: true,
        }),
      );
    });
  await send('pointerdown', points[0]!);
  for (const point of points.slice(1)) await send('pointermove', point);
  await send('pointerup', points.at(-1)!);
  return events;
}

/**
 * In the plain drag, x goes 45, 60, 64, 79, 81. The move to 60 passes the 8-point slop and reports
 * slot 3, 64 and 79 stay in slot 3, and 81 enters slot 4. Slot 2 is never reported, because the
 * drag wasn't active there.
 */
type Case = [name: string, options: Partial<Options>, path: Point[], reported: (number | 'end')[]];

// oxfmt-ignore
const cases: Case[] = [
  ['a tap, with activateOnTouch', { activateOnTouch: true }, [[45, 50]], [2, 'end']],
  ['a drag, each slot once', {}, [[45, 50], [60, 50], [64, 50], [79, 50], [81, 50]], [3, 4, 'end']],
  ['a drag beyond the edge', {}, [[200, 50], [230, 50], [260, 50], [400, 50]], [11, 'end']],
  ['a drag on the selected slot', { selectedIndex: 4 }, [[85, 50], [95, 50], [101, 50]], [5, 'end']],
  ['a vertical drag, which scrolls instead', {}, [[45, 50], [47, 35], [140, 20]], ['end']],
  ['a drag on a chart without slots', { count: 0 }, [[45, 50], [60, 50]], ['end']],
];

it.each(cases)('reports %s', async (_, options, path, reported) => {
  expect(await touch(options, path)).toEqual(reported);
});
