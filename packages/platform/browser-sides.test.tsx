import { act, renderHook } from '@testing-library/react';
import { announce } from './accessibility';
import { onAppStateChange } from './app-state';
import { passFocusOn } from './browser-focus';
import { getBackgroundPermission, requestBackgroundPermission } from './location';
import { ensureInitialized, getValue } from './remote-config';
import { useScreenReports } from './screen-tracking';
import { useWindow } from './window';

it('maps a hidden page to the background state', () => {
  const visibility = vi.spyOn(document, 'visibilityState', 'get');
  const states: string[] = [];
  const stop = onAppStateChange((state) => states.push(state));
  const show = (state: DocumentVisibilityState) => {
    visibility.mockReturnValue(state);
    document.dispatchEvent(new Event('visibilitychange'));
  };

  show('hidden');
  show('visible');
  stop();
  show('hidden');

  expect(states).toEqual(['background', 'active']);
});

it('lets a test set the font scale', () => {
  const { result } = renderHook(useWindow);
  expect(result.current.fontScale).toBe(1);

  act(() => globalThis.phone!.change({ fontScale: 2 }));

  expect(result.current.fontScale).toBe(2);
});

it('announces a repeated text again', () => {
  announce('Place removed');
  const region = document.querySelector('[aria-live=polite]')!;
  const first = region.firstElementChild;
  announce('Place removed');

  expect(region.textContent).toBe('Place removed');
  expect(region.firstElementChild).not.toBe(first);
});

it('moves the focus to the neighbour of the control that was removed last', () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  document.body.innerHTML = `
    <header><h1></h1><button id="edit"></button></header>
    <ul><li><button id="remove"></button></li><li><a href="/"></a></li></ul>`;
  for (const id of ['edit', 'remove']) {
    const control = document.getElementById(id)!;
    control.focus();
    passFocusOn(control);
    control.remove();
    vi.advanceTimersByTime(200);
  }
  vi.runAllTimers();
  expect(document.activeElement?.tagName).toBe('A');
});

it.each([
  ['{"radarTileMaxZoom":7}', 'remote'],
  ['{"radarTileMaxZoom":', 'static'],
  ['null', 'static'],
])('restores remote values that were stored as %s', async (kept, source) => {
  localStorage.setItem('phone:remote-config', kept);
  await ensureInitialized();
  expect(getValue('radarTileMaxZoom').source).toBe(source);
});

it.each([
  [undefined, { status: 'granted', canAskAgain: true }],
  ['denied', { status: 'denied', canAskAgain: false }],
] as const)(
  'prompts once for background location, with the response %s',
  async (backgroundRequest, outcome) => {
    localStorage.clear();
    globalThis.phoneSetup = { location: { backgroundRequest } };
    expect(await getBackgroundPermission()).toEqual({ status: 'undetermined', canAskAgain: true });
    expect(await requestBackgroundPermission()).toEqual(outcome);

    globalThis.phoneSetup = {};
    expect(await requestBackgroundPermission()).toEqual(outcome);
  },
);

it('reports each opened screen once, from the moment the router is ready', () => {
  const listeners = new Set<() => void>();
  let route: { name: string } | undefined;
  const reference = {
    isReady: () => route !== undefined,
    getCurrentRoute: () => route,
    addListener: (_event: string, listener: () => void) => {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
  };
  const open = (name: string) => {
    route = { name };
    for (const listener of listeners) listener();
  };
  const report = vi.fn<(name: string) => void>();
  const { unmount } = renderHook(() => useScreenReports(reference, report));

  open('index');
  open('index');
  open('places');
  unmount();
  open('radar');

  expect(report.mock.calls).toEqual([['index'], ['places']]);
});
