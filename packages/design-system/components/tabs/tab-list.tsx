/*
 * Lays out the tabs in a row, with the indicator as an extra child, inside an outer view that has
 * the `tablist` role and takes the caller's props. Tabs measure their frames relative to their
 * parent, and the indicator is positioned in its own, so both need to be direct children of the
 * same row.
 */
import { type ComponentProps, memo } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { TabListIndicator } from './tab-list-indicator';
import { useTabsVisualContext } from './tabs-context';

type TabListProps = Omit<ComponentProps<typeof View>, 'ref'> & {
  /** Scrolls horizontally instead of wrapping. */
  scrollable?: boolean;
};

export const TabList = memo(function TabList({ children, scrollable = false, ...outerProps }: TabListProps) {
  const { variant } = useTabsVisualContext();
  // A secondary row that may wrap is only as wide as its tabs need; a primary one follows its
  // parent's alignment.
  const row = (
    <View
      style={[
        tabsStyles.row,
        !scrollable && tabsStyles.wrapping,
        !scrollable && variant === 'secondary' && tabsStyles.asWideAsTabs,
      ]}
    >
      <TabListIndicator />
      {children}
    </View>
  );
  return scrollable ? (
    <ScrollView horizontal showsHorizontalScrollIndicator={false} accessibilityRole="tablist" {...outerProps}>
      {row}
    </ScrollView>
  ) : (
    <View accessibilityRole="tablist" {...outerProps}>
      {row}
    </View>
  );
});

const tabsStyles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', position: 'relative' },
  // Large text may need more room than a row has.
  wrapping: { flexWrap: 'wrap' },
  asWideAsTabs: { alignSelf: 'flex-start' },
});
