/*
 * Compares the group's selected id with `tabId`, so state inside a panel is lost when another tab
 * is selected.
 */
import { type ComponentProps, memo } from 'react';
import { View } from 'react-native';
import { useTabSelectionContext } from './tabs-context';

type TabPanelProps = ComponentProps<typeof View> & { tabId: string };

/** Mounted only while its tab is selected. */
export const TabPanel = memo(function TabPanel({ tabId, ...viewProps }: TabPanelProps) {
  const { selectedId } = useTabSelectionContext();
  return selectedId === tabId ? <View accessibilityRole="none" {...viewProps} /> : null;
});
