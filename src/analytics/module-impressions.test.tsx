/*
 * Tests how a module comes to be reported as seen, from the visibility and dwell arithmetic up to
 * rendered pages. The page tests stub the layout, swap in a mock logger and advance fake timers,
 * so that the sampling interval drives the impressions. Positions are ranked from the same stubbed
 * layout at the moment an event is logged, so a test can move a view between two visits by
 * changing its offset.
 */
import { act, render } from '@testing-library/react';
import { StrictMode, useLayoutEffect, useRef } from 'react';
import { type HostInstance, type LayoutChangeEvent, Text } from 'react-native';
import { stubLayout } from '@/core/testing';
import { ZAnalytics } from '@packages/analytics';
import { stepDwell, visibleFraction } from './in-view';
import {
  ModuleImpression,
  ModuleImpressionProvider,
  ModulePositionRoot,
  useModulePositionLayout,
} from './module-impressions';
import { getModulePosition } from './module-positions';

// The window is 800 high. The view from -100 to 900 is clipped to 0 to 800, which is 800 of its
// 1000, or 0.8. A zero height returns 0 before the division, which would otherwise give NaN.
it.each([
  ['half below the window', { pageY: 750, height: 100 }, 0.5],
  ['half above it', { pageY: -50, height: 100 }, 0.5],
  ['taller than the window', { pageY: -100, height: 1000 }, 0.8],
  ['out of sight', { pageY: 900, height: 100 }, 0],
  ['without a height', { pageY: 0, height: 0 }, 0],
])('the visible part of a view that is %s', (_, layout, fraction) => {
  expect(visibleFraction(layout, 800)).toBe(fraction);
});

// The gap at 1050 discards the 900 ms gathered since 100, and the dwell that starts at 1100 has
// reached 900 ms when the clock falls back to 0. That sample stores a `visibleSince` of 0, which
// reads as not visible, so the last dwell starts at 100 and completes at 1100.
it('restarts the dwell when the view reappears or the clock restarts', () => {
  const samples: [now: number, isVisible: boolean][] = [
    [100, true],
    [1000, true],
    [1050, false],
    [1100, true],
    [2000, true],
    [0, true],
    [100, true],
    [1100, true],
  ];
  let visibleSince = 0;
  const seenAt = samples.filter(([now, isVisible]) => {
    const dwell = stepDwell(visibleSince, now, isVisible);
    ({ visibleSince } = dwell);
    return dwell.hasDwelt;
  });
  expect(seenAt).toEqual([[1100, true]]);
});

/** Positions each view at the offset listed under its text. */
const placeViews = (tops: Record<string, number>) =>
  stubLayout((view) => new DOMRect(0, tops[view.textContent] ?? 0, 400, 100));

type PageState = { armed?: boolean; isActivePage?: boolean; isRouteFocused?: boolean };

function openPage(names: string[]) {
  const logEvent = vi.fn<(event: { params: Record<string, unknown> }) => void>();
  ZAnalytics.setLogger({ logEvent });
  // The defaults mean that `update({})` puts a page back in front, armed and focused.
  const tree = ({ armed = true, isActivePage = true, isRouteFocused = true }: PageState) => (
    <ModuleImpressionProvider {...{ armed, isActivePage, isRouteFocused }}>
      <ModulePositionRoot>
        {names.map((name) => (
          <ModuleImpression key={name} name={name}>
            <Text>{name}</Text>
          </ModuleImpression>
        ))}
      </ModulePositionRoot>
    </ModuleImpressionProvider>
  );
  const view = render(tree({}));
  // Clears the mock after reading, so that each call returns what was logged since the one before.
  const takeSeen = () => {
    const seen = logEvent.mock.calls.map(([{ params }]) => [params.zModuleName, params.zModulePosition]);
    logEvent.mockClear();
    return seen;
  };
  return { takeSeen, update: (state: PageState) => view.rerender(tree(state)) };
}

// Layout effects run before passive ones, so the handler gets the view while the module is still
// disabled and can only remember it. The hook's own effect must then register it. Strict Mode also
// removes and repeats that registration without a new render of the view, so the remembered view
// has to survive the cleanup.
it('keeps the position of a module whose only layout event precedes its effects', () => {
  // Before any render: react-native-web keeps the first ResizeObserver it creates.
  placeViews({});
  function Module() {
    const onLayout = useModulePositionLayout('early');
    const view = useRef<HostInstance>(null);
    useLayoutEffect(
      () => onLayout?.({ currentTarget: view.current } as unknown as LayoutChangeEvent),
      [onLayout],
    );
    return <Text ref={view}>early</Text>;
  }
  render(
    <ModuleImpressionProvider armed isActivePage>
      <ModulePositionRoot>
        <Module />
      </ModulePositionRoot>
    </ModuleImpressionProvider>,
    { wrapper: StrictMode },
  );
  expect(getModulePosition('early')).toBe(1);
});

const wait = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));

describe('a page of modules', () => {
  beforeEach(() => {
    vi.useFakeTimers();
  });
  afterEach(() => {
    vi.useRealTimers();
  });

  it('reports each module that has been in view for a second, once a visit', async () => {
    // Half of "lower" is in the window, and a point less of "hidden".
    const tops = { lower: window.innerHeight - 50, upper: 100, hidden: window.innerHeight - 49 };
    // The root's text is the three names joined, which has no entry here, so the root sits at 0.
    placeViews(tops);
    const { takeSeen, update } = openPage(['lower', 'upper', 'hidden']);
    // The first sample comes 100 ms after the timer starts and merely begins the dwell, so 900 ms
    // cannot complete it.
    await wait(900);
    expect(takeSeen()).toEqual([]);
    await wait(3000);
    // The events come in the order in which the modules were mounted, while the positions follow
    // the offsets. "hidden" is ranked third although it is never reported.
    expect(takeSeen()).toEqual([
      ['lower', 2],
      ['upper', 1],
    ]);

    // A modal screen over the page, and back.
    update({ isRouteFocused: false });
    // Losing route focus does not call `endVisit`, so the set of reported names still holds both
    // modules.
    update({});
    await wait(3000);
    expect(takeSeen()).toEqual([]);

    // Leaving the active page clears the reported names, which lets "lower" be logged again on
    // return.
    update({ isActivePage: false, armed: false });
    await wait(3000);
    expect(takeSeen()).toEqual([]);
    // The stub reads `tops` at each measurement, so this moves "upper" out of sight and below the
    // others, and "lower" becomes first.
    tops.upper = 5000;
    update({});
    await wait(3000);
    expect(takeSeen()).toEqual([['lower', 1]]);
  });
});
