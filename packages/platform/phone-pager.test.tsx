/*
 * Tests the Android `PagerView` against a fake native pager that records commands and lets a test
 * fire native events by hand. `start` renders the pager and runs its timers, so the first pages
 * count as mounted before a test acts. `select` and `scroll` then play the native side, and the
 * tests compare the recorded commands and reported pages.
 */
import { render } from '@testing-library/react';
import { createRef, useImperativeHandle } from 'react';
import { View } from 'react-native';
import type NativePagerView from 'react-native-pager-view';
import type { PagerViewHandle } from './pager-view';
import { PagerView } from './pager-view.android';

type NativeProps = React.ComponentProps<typeof NativePagerView> & { ref: React.Ref<PagerViewHandle> };

/**
 * Hoisted because the `vi.mock` factory is moved above the imports and needs this object.
 */
const native = vi.hoisted(() => ({ commands: [] as unknown[][], props: {} as NativeProps }));
vi.mock('react-native-pager-view', () => ({
  default: function FakePager(props: NativeProps) {
    native.props = props;
    useImperativeHandle(props.ref, () => ({
      setPage: (page) => void native.commands.push(['turn', page]),
      setPageWithoutAnimation: (page) => void native.commands.push(['jump', page]),
    }));
    return null;
  },
}));

const event = (nativeEvent: object) => ({ nativeEvent }) as never;
const select = (position: number) => void native.props.onPageSelected?.(event({ position }));
function scroll(...states: string[]) {
  for (const pageScrollState of states)
    void native.props.onPageScrollStateChanged?.(event({ pageScrollState }));
}

function start(pageCount: number) {
  const pager = createRef<PagerViewHandle>();
  const onPageSelected = vi.fn<(page: number) => void>();
  const pagerWith = (count: number) => (
    <PagerView ref={pager} onPageSelected={onPageSelected}>
      {Array.from({ length: count }, (_, page) => (
        <View key={page} />
      ))}
    </PagerView>
  );
  // `rerender` keeps the same component instance, so its refs survive a change of page count.
  const { rerender } = render(pagerWith(pageCount));
  vi.runAllTimers();
  return {
    pager: pager.current!,
    reported: () => onPageSelected.mock.calls.flat(),
    changePageCount: (count: number) => rerender(pagerWith(count)),
  };
}

beforeEach(() => {
  vi.useFakeTimers();
  // The array is shared by the tests, so commands from the previous one have to go.
  native.commands.length = 0;
});
afterEach(() => void vi.useRealTimers());

it.each(['setPage', 'setPageWithoutAnimation'] as const)(
  '%s waits for a page that is not mounted, and runs once',
  (command) => {
    const { pager, changePageCount } = start(2);
    // Pages count from 0, so with two mounted pages 2 < 2 is false and the command waits.
    pager[command](2);
    changePageCount(3);
    // The first frame just schedules the second, and the command is sent in that one.
    vi.advanceTimersToNextFrame();
    expect(native.commands).toEqual([]);
    vi.advanceTimersToNextFrame();
    const expected = [[command === 'setPage' ? 'turn' : 'jump', 2]];
    expect(native.commands).toEqual(expected);
    changePageCount(4);
    vi.runAllTimers();
    expect(native.commands).toEqual(expected);
  },
);

it('reports the old page after a turn that is dragged back, and replaces its command before the pages change', () => {
  const { pager, reported, changePageCount } = start(3);
  pager.setPage(2);
  // The drag comes while `selected` is null, which marks the turn as interrupted; idle then
  // reports the settled page, 0.
  scroll('settling', 'dragging', 'idle');
  expect(reported()).toEqual([0]);
  changePageCount(4);
  // No timer has run since the change, so the jump to 0 must come from the layout effect itself.
  expect(native.commands).toEqual([
    ['turn', 2],
    ['jump', 0],
  ]);
});

it('reports the page in view after a jump that a drag kept from starting', () => {
  const { pager, reported } = start(3);
  scroll('dragging');
  pager.setPageWithoutAnimation(2);
  scroll('idle');
  // The jump reports 2 at once, but the pager never left page 0, so idle reports 0.
  expect(reported()).toEqual([2, 0]);
});

it('reports each page once, and not the initial one, even if a turn has begun', () => {
  const { pager, reported } = start(3);
  pager.setPage(1);
  select(0);
  select(1);
  // Page 1 is already reported, so this drag interrupts no command and idle adds no report.
  scroll('dragging', 'idle');
  pager.setPage(2);
  select(2);
  scroll('idle');
  expect(reported()).toEqual([1, 2]);
});
