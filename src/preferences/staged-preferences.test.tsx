/*
 * Tests the two staging hooks against hand-made stores passed through their contexts. The
 * appearance cases record the provider calls that a sequence of picks, confirm and unmount leads
 * to. The units cases drive the hook with fake timers, because `apply` waits for a frame, and play
 * the provider's part by writing to the store.
 */
import { act, renderHook } from '@testing-library/react';
import { type PropsWithChildren, StrictMode } from 'react';
import { DisplayPreferenceContext } from '@/core/appearance';
import type { DisplayPreferenceState } from '@/core/appearance/display-preference-provider';
import { createStore } from '@/core/store';
import { type UnitsPreference, UnitsPreferenceContext } from '@/core/units';
import { useStagedDisplay } from './use-staged-display';
import { useStagedUnits } from './use-staged-units';

describe('a staged appearance', () => {
  // Picking light saves it once, with or without a confirm, since leaving also saves; picking
  // light and then dark ends where it began, so the preview is reverted and nothing is saved.
  it.each([
    { picks: [], isConfirmed: false, calls: [] },
    { picks: ['light'], isConfirmed: false, calls: ['save light'] },
    { picks: ['light'], isConfirmed: true, calls: ['save light'] },
    { picks: ['light', 'dark'], isConfirmed: true, calls: ['revert'] },
  ] as const)(
    'with dark stored, $picks and confirmed $isConfirmed ends in $calls',
    ({ picks, isConfirmed, calls }) => {
      const made: string[] = [];
      const state: Partial<DisplayPreferenceState> = {
        enabled: true,
        storedPreference: 'dark',
        // Left out of the record, so `calls` lists saves and reverts without the previews.
        previewPreference() {},
        savePreference: (preference) => made.push(`save ${preference}`),
        revertPreview: () => made.push('revert'),
      };
      const store = createStore(state as DisplayPreferenceState);
      // Strict Mode runs the effect clean-up once right after mounting, which must not add a call.
      const wrapper = ({ children }: PropsWithChildren) => (
        <StrictMode>
          <DisplayPreferenceContext value={store}>{children}</DisplayPreferenceContext>
        </StrictMode>
      );
      const { result, unmount } = renderHook(useStagedDisplay, { wrapper });

      for (const pick of picks) act(() => result.current.select(pick));
      if (isConfirmed) result.current.save();
      unmount();

      expect(made).toEqual(calls);
    },
  );
});

describe('staged units', () => {
  function renderUnits() {
    const onApplied = vi.fn();
    const state: Partial<UnitsPreference> = {
      resolvedUnitSystem: 'IMPERIAL',
      pendingUnitSystem: null,
      // Resolves the units at once but leaves them pending, as during a refresh; a test ends it by
      // setting `pendingUnitSystem` to null.
      setUnitSystem: (units) => store.set({ resolvedUnitSystem: units, pendingUnitSystem: units }),
    };
    const store = createStore(state as UnitsPreference);
    const wrapper = ({ children }: PropsWithChildren) => (
      <UnitsPreferenceContext value={store}>{children}</UnitsPreferenceContext>
    );
    const hook = renderHook(() => useStagedUnits(onApplied), { wrapper });
    // The tests start with METRIC staged over IMPERIAL.
    act(() => hook.result.current.select('METRIC'));
    return { ...hook, store, onApplied };
  }

  beforeEach(() => void vi.useFakeTimers());
  afterEach(() => void vi.useRealTimers());

  it('count as applied only when their refresh has settled', () => {
    const { result, store, onApplied } = renderUnits();
    act(() => result.current.apply());
    act(() => void vi.advanceTimersToNextFrame());
    expect(store.get().pendingUnitSystem).toBe('METRIC');
    expect(onApplied).not.toHaveBeenCalled();

    act(() => store.set({ pendingUnitSystem: null }));
    expect(onApplied).toHaveBeenCalledOnce();
  });

  it('are dropped when the screen unmounts before the next frame', () => {
    const { result, store, unmount } = renderUnits();
    act(() => result.current.apply());
    unmount();
    // Gives a frame callback that outlived the unmount the chance to run and change the store.
    vi.advanceTimersToNextFrame();
    expect(store.get().resolvedUnitSystem).toBe('IMPERIAL');
  });

  it('wait for an earlier change, and follow a change from elsewhere', () => {
    const { result, store } = renderUnits();
    expect(result.current.canApply).toBe(true);
    act(() => store.set({ pendingUnitSystem: 'IMPERIAL' }));
    expect(result.current.canApply).toBe(false);

    // A resolved system from elsewhere replaces the staged METRIC, so nothing counts as changed.
    act(() => store.set({ resolvedUnitSystem: 'UK_HYBRID' }));
    expect(result.current).toMatchObject({ selected: 'UK_HYBRID', isChanged: false });
  });
});
