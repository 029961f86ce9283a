/*
 * Holds the state of a tab group and the contexts that carry it to the list, tabs and panels.
 * `useTabSelectionState` keeps the selected id, the ids in order of registration and the measured
 * frames; tabs write through its callbacks, and the indicator and panels read the result. The
 * visual settings have defaults, whereas reading the selection without a provider throws.
 */
import { createContext, use, useState } from 'react';
import type { LayoutRectangle } from 'react-native';

export type TabVariant = 'primary' | 'secondary';

export type TabsVisuals = {
  variant: TabVariant;
  reduceMotion: boolean;
  maxFontSizeMultiplier?: number;
};

type TabSelection = {
  /**
   * Null when nothing is selected. It may also name a disabled tab.
   */
  selectedId: string | null;
  setSelectedId: (id: string) => void;
  registerTab: (id: string) => void;
  unregisterTab: (id: string) => void;
  /** Each tab's frame relative to the row. */
  tabLayouts: ReadonlyMap<string, LayoutRectangle>;
  setTabLayout: (id: string, frame: LayoutRectangle) => void;
  clearTabLayout: (id: string) => void;
};

export const TabsVisualContext = createContext<TabsVisuals>({ variant: 'primary', reduceMotion: false });
export const TabSelectionContext = createContext<TabSelection | null>(null);

export const useTabsVisualContext = (): TabsVisuals => use(TabsVisualContext);

export function useTabSelectionContext(): TabSelection {
  const selection = use(TabSelectionContext);
  if (!selection) throw new Error('Tab components must be used within <Tabs>');
  return selection;
}

export type TabSelectionOptions = {
  defaultSelectedId?: string | null;
  /** Makes the group controlled. */
  selectedId?: string | null;
  onSelectionChange?: (id: string) => void;
};

/**
 * Without an earlier frame `a?.x` is undefined and equals no number, so the comparison ends before
 * `a.y` is read.
 */
const isSameFrame = (a: LayoutRectangle | undefined, b: LayoutRectangle) =>
  a?.x === b.x && a.y === b.y && a.width === b.width && a.height === b.height;

export function useTabSelectionState(options: TabSelectionOptions): TabSelection {
  const { defaultSelectedId, selectedId, onSelectionChange } = options;
  const [ownId, setOwnId] = useState(defaultSelectedId ?? null);
  const [registeredIds, setRegisteredIds] = useState<readonly string[]>([]);
  const [tabLayouts, setTabLayouts] = useState<ReadonlyMap<string, LayoutRectangle>>(new Map());
  // Null counts as controlled, with nothing selected. Only undefined leaves the selection to this
  // hook.
  const isControlled = selectedId !== undefined;

  const [firstId] = registeredIds;
  // Selects the first registered tab without reporting it. React repeats a render that sets state,
  // and the `ownId === null` check keeps that from looping. A `defaultSelectedId` of null opts
  // out.
  if (!isControlled && defaultSelectedId === undefined && ownId === null && firstId !== undefined)
    setOwnId(firstId);

  // Returning the same map for an unknown id lets React skip the update.
  const clearTabLayout = (id: string) =>
    setTabLayouts((layouts) =>
      layouts.has(id) ? new Map([...layouts].filter(([key]) => key !== id)) : layouts,
    );

  return {
    selectedId: isControlled ? selectedId : ownId,
    // Pressing the tab that is already selected is reported again.
    setSelectedId: (id) => {
      if (!isControlled) setOwnId(id);
      onSelectionChange?.(id);
    },
    registerTab: (id) => setRegisteredIds((ids) => (ids.includes(id) ? ids : [...ids, id])),
    unregisterTab: (id) => {
      setRegisteredIds((ids) => ids.filter((other) => other !== id));
      clearTabLayout(id);
    },
    tabLayouts,
    // A layout event with unchanged numbers keeps the old map, so it doesn't restart the
    // indicator's effect.
    setTabLayout: (id, frame) =>
      setTabLayouts((layouts) =>
        isSameFrame(layouts.get(id), frame) ? layouts : new Map(layouts).set(id, frame),
      ),
    clearTabLayout,
  };
}
