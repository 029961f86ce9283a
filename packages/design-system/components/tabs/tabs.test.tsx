/*
 * Checks the tab group through its rendered roles: which tab starts selected, what a press changes
 * and reports, and which panel is mounted. The state hook also runs by itself to compare its
 * callbacks between renders, and a lone tab shows the error for a missing group.
 */
import { act, fireEvent, render, renderHook, screen } from '@testing-library/react';
import { Text } from '../../primitives/text';
import { Tab } from './tab';
import { TabList } from './tab-list';
import { TabPanel } from './tab-panel';
import { Tabs, type TabsProps } from './tabs';
import { useTabSelectionState } from './tabs-context';

/**
 * The third tab is disabled and has no panel; it serves to show that its press is ignored.
 */
const renderTabs = (props: TabsProps = {}) =>
  render(
    <Tabs {...props}>
      <TabList accessibilityLabel="Day">
        <Tab value="today">Today</Tab>
        <Tab value="tomorrow">Tomorrow</Tab>
        <Tab value="later" disabled>
          Later
        </Tab>
      </TabList>
      <TabPanel tabId="today">
        <Text>Sunny</Text>
      </TabPanel>
      <TabPanel tabId="tomorrow">
        <Text>Rain</Text>
      </TabPanel>
    </Tabs>,
  );
const press = (name: string) => fireEvent.click(screen.getByRole('tab', { name }));
/**
 * Returns a list so that no selected tab, or two at once, would show up in a comparison.
 */
const selected = () => screen.queryAllByRole('tab', { selected: true }).map((tab) => tab.textContent);

it('selects its first tab without reporting it, then each one that is pressed', () => {
  const onSelectionChange = vi.fn();
  renderTabs({ onSelectionChange });
  // Tabs register in effects, which `render` flushes before it returns, so the first one is
  // already selected here.
  expect([selected(), onSelectionChange.mock.calls]).toEqual([['Today'], []]);
  expect(screen.queryByText('Sunny')).toBeTruthy();

  // Three presses give two reports: `Later` is disabled, and the second press on `Tomorrow` counts
  // although it is already selected.
  for (const name of ['Tomorrow', 'Later', 'Tomorrow']) press(name);
  expect([selected(), onSelectionChange.mock.calls]).toEqual([['Tomorrow'], [['tomorrow'], ['tomorrow']]]);
  expect(screen.queryByText('Sunny')).toBeNull();
  expect(screen.queryByText('Rain')).toBeTruthy();
});

it.each<[string, TabsProps, string[]]>([
  ['it is controlled', { selectedId: 'today' }, ['Today']],
  ['defaultSelectedId is null', { defaultSelectedId: null }, []],
  ['the selected tab is disabled', { selectedId: 'later' }, []],
])('shows the right selection when %s', (_, props, shown) => {
  renderTabs(props);
  expect(selected()).toEqual(shown);
  // Only the controlled cases go on. Their `selectedId` prop stays the same, so a press must not
  // change what is shown.
  if (!props.selectedId) return;
  press('Tomorrow');
  expect(selected()).toEqual(shown);
});

// Only the React Compiler memoizes these. A new identity would re-register every tab and drop its frame.
it('keeps the registration callbacks stable across layouts and selections', () => {
  // The inline callback is new in each render, so the stability can't come from the caller.
  const { result } = renderHook(() => useTabSelectionState({ onSelectionChange: () => {} }));
  const { registerTab, unregisterTab } = result.current;
  act(() => {
    result.current.setTabLayout('today', { x: 0, y: 0, width: 80, height: 40 });
    result.current.setSelectedId('today');
  });
  // Functions are compared by reference here, so recreated callbacks would fail the match.
  expect(result.current).toMatchObject({ selectedId: 'today', registerTab, unregisterTab });
});

it('throws outside Tabs', () => {
  // React logs errors thrown while rendering; the mock keeps this expected one out of the output.
  vi.spyOn(console, 'error').mockImplementation(() => {});
  expect(() => render(<Tab>Today</Tab>)).toThrow('Tab components must be used within <Tabs>');
});
