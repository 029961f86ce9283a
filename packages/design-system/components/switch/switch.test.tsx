/*
 * Renders the switch into a DOM and checks its toggling, its accessibility hint and the side its
 * label is on. The two helpers query the screen afresh at each call, so they see whatever the
 * latest render or click left there.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { Switch } from './switch';

const control = () => screen.getByRole('switch', { name: 'Alerts' });
const isOn = () => control().getAttribute('aria-checked') === 'true';

it('toggles when uncontrolled, and only calls onChange when controlled', () => {
  const onChange = vi.fn();
  const { rerender } = render(<Switch key="own" accessibilityLabel="Alerts" onChange={onChange} />);
  fireEvent.click(control());
  expect(isOn()).toBe(true);

  // The new key unmounts the first switch, so the controlled one starts without its state.
  rerender(<Switch key="controlled" accessibilityLabel="Alerts" isOn={false} onChange={onChange} />);
  fireEvent.click(control());
  expect(isOn()).toBe(false);
  // Both clicks ask for `true`, since both switches were off when pressed.
  expect(onChange.mock.calls).toEqual([[true], [true]]);
});

it('has a default accessibility hint that the caller can replace', () => {
  const { rerender } = render(<Switch accessibilityLabel="Alerts" />);
  expect(control().getAttribute('aria-description')).toBe('Double tap to toggle');
  rerender(<Switch accessibilityLabel="Alerts" accessibilityHint="Sends a message before it rains" />);
  expect(control().getAttribute('aria-description')).toBe('Sends a message before it rains');
});

it.each([
  ['start', 'first'],
  ['end', 'last'],
] as const)('labelPosition "%s" renders the label %s', (labelPosition, place) => {
  render(<Switch label="Alerts" labelPosition={labelPosition} />);
  const { firstElementChild, lastElementChild } = control();
  expect((place === 'first' ? firstElementChild : lastElementChild)?.textContent).toBe('Alerts');
});
