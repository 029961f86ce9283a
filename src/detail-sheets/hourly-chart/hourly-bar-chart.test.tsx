import { fireEvent, render, screen } from '@testing-library/react';
import type { ComponentProps } from 'react';
import { LorixGestureProvider } from '@packages/design-system';
import { HourlyBarChart } from './hourly-bar-chart';

const tick = vi.hoisted(() => vi.fn());
vi.mock('@packages/platform/haptics', () => ({ triggerSelectionHaptics: tick }));

const points = [0, null, 8].map((value, hour) => ({
  id: String(hour),
  time: hour * 3600,
  timeLabel: `${hour} h`,
  value,
  accessibilityLabel: `Hour ${hour}`,
}));

function renderChart(props: Partial<ComponentProps<typeof HourlyBarChart>>) {
  const onSelect = vi.fn();
  render(
    <HourlyBarChart points={points} selectedIndex={0} domain={[0, 10]} onSelect={onSelect} {...props} />,
    {
      wrapper: LorixGestureProvider,
    },
  );
  return onSelect;
}

it('reports each change of hour once, with one haptic tick', () => {
  const onSelect = renderChart({});
  fireEvent.keyDown(screen.getByRole('slider'), { key: 'ArrowLeft' });
  fireEvent.click(screen.getByTestId('hourly-bar-0'));
  expect(onSelect).not.toHaveBeenCalled();

  fireEvent.click(screen.getByTestId('hourly-bar-2'));
  fireEvent.click(screen.getByTestId('hourly-bar-2'));
  fireEvent.keyDown(screen.getByRole('slider'), { key: 'ArrowRight' });
  expect(onSelect.mock.calls).toEqual([[2], [1]]);
  expect(tick).toHaveBeenCalledTimes(2);
});

it.each([
  [-1, 'ArrowLeft', [[0]]],
  [2, 'ArrowRight', []],
])('from hour %d, %s selects %j', (selectedIndex, key, calls) => {
  const onSelect = renderChart({ selectedIndex });
  fireEvent.keyDown(screen.getByRole('slider'), { key });
  expect(onSelect.mock.calls).toEqual(calls);
});

it.each([
  [{ selectedIndex: 0 }, '0px'],
  [{ selectedIndex: 1 }, '4px'],
  [{ selectedIndex: 1, showMissingSelection: false }, '0px'],
])('shows a stub for a zero, and with %o one of %s for a missing value', (props, stub) => {
  renderChart(props);
  const stubs = [0, 1].map(
    (index) => getComputedStyle(screen.getByTestId(`hourly-bar-value-${index}`)).minHeight,
  );
  expect(stubs).toEqual(['4px', stub]);
});
