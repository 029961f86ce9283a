/*
 * Checks the guarded chart through one life cycle: a good render, a failure, a failed retry and a
 * recovery through new keys. The steps build on each other, so their order matters.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import '@/i18n/set-up';
import { GuardedChart } from './guarded-chart';

/**
 * Mocks are lifted above the imports, so the function they use has to be hoisted as well.
 */
const logHandledError = vi.hoisted(() => vi.fn());
vi.mock('@/core/telemetry', () => ({ logHandledError }));

function Chart({ day }: { day: string }) {
  if (day === 'broken') throw new Error('No such day');
  return <p>{day}</p>;
}

it('reports each render failure once, and recovers when its keys change', () => {
  // React also logs caught render errors to the console, which would clutter the test output.
  vi.spyOn(console, 'error').mockReturnValue();
  const onRetry = vi.fn();
  const chartOf = (day: string) => (
    <GuardedChart condition="wind" minHeight={100} resetKeys={[day]} onRetry={onRetry}>
      <Chart day={day} />
    </GuardedChart>
  );
  const { rerender } = render(chartOf('today'));
  rerender(chartOf('broken'));
  // The key array is new but its content is equal, so this render must not retry or report again.
  rerender(chartOf('broken'));
  expect(screen.getByRole('heading').textContent).toBe('Wind forecast unavailable');
  expect(logHandledError.mock.calls).toEqual([
    [new Error('No such day'), { feature: 'condition-details', stage: 'chart-render', condition: 'wind' }],
  ]);

  // The chart is still broken, so the retry fails at once and adds the second report.
  fireEvent.click(screen.getByRole('button', { name: 'Try again' }));
  expect(onRetry).toHaveBeenCalledOnce();
  expect(logHandledError).toHaveBeenCalledTimes(2);

  // A new key clears the error without a click.
  rerender(chartOf('tomorrow'));
  expect(screen.getByText('tomorrow')).toBeTruthy();
});
