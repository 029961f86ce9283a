/*
 * Splits its props between two contexts: the visual settings, with defaults filled in, and the
 * selection state built from the rest.
 */
import { memo, type ReactNode } from 'react';
import {
  TabSelectionContext,
  type TabSelectionOptions,
  type TabsVisuals,
  TabsVisualContext,
  useTabSelectionState,
} from './tabs-context';

export type TabsProps = Partial<TabsVisuals> & TabSelectionOptions & { children?: ReactNode };

/** Provides the selection and the visual settings to its tabs and panels. */
export const Tabs = memo(function Tabs({
  children,
  variant = 'primary',
  reduceMotion = false,
  maxFontSizeMultiplier,
  ...selectionOptions
}: TabsProps) {
  // Gets whatever isn't named above, so a new visual setting has to be destructured there to stay
  // out of these options.
  const selection = useTabSelectionState(selectionOptions);
  return (
    <TabsVisualContext value={{ variant, reduceMotion, maxFontSizeMultiplier }}>
      <TabSelectionContext value={selection}>{children}</TabSelectionContext>
    </TabsVisualContext>
  );
});
