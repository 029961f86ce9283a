import { fireEvent, render, screen } from '@testing-library/react';
import { Switch } from './switch';

const control = () => screen.getByRole('switch', { name: 'Alerts' });
const isOn = () => control().getAttribute('aria-checked') === 'true';

it('toggles by itself, and only reports when its caller controls it', () => {
  const onChange = vi.fn();
  const { rerender } = render(<Switch key="own" accessibilityLabel="Alerts" onChange={onChange} />);
  fireEvent.click(control());
  expect(isOn()).toBe(true);

  rerender(<Switch key="controlled" accessibilityLabel="Alerts" isOn={false} onChange={onChange} />);
  fireEvent.click(control());
  expect(isOn()).toBe(false);
  expect(onChange.mock.calls).toEqual([[true], [true]]);
});

it('is described to the screen reader, by the caller if it wants to', () => {
  const { rerender } = render(<Switch accessibilityLabel="Alerts" />);
  expect(control().getAttribute('aria-description')).toBe('Double tap to toggle');
  rerender(<Switch accessibilityLabel="Alerts" accessibilityHint="Sends a message before it rains" />);
  expect(control().getAttribute('aria-description')).toBe('Sends a message before it rains');
});

it.each([
  ['start', 'first'],
  ['end', 'last'],
] as const)('with the position "%s" the label stands %s', (labelPosition, place) => {
  render(<Switch label="Alerts" labelPosition={labelPosition} />);
  const { firstElementChild, lastElementChild } = control();
  expect((place === 'first' ? firstElementChild : lastElementChild)?.textContent).toBe('Alerts');
});
