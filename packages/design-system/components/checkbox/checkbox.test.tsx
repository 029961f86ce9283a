/*
 * Each test renders a labelled check box, clicks it once and then looks at the callback, the
 * `aria-checked` state or the layout.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { Checkbox, type CheckboxProps } from './checkbox';

/**
 * The click has already happened when this returns. `state` reads the attribute when called, so it
 * sees the value the click left.
 */
function setUp(props: CheckboxProps) {
  const onChange = vi.fn();
  render(<Checkbox label="Rain" onChange={onChange} {...props} />);
  const box = screen.getByRole('checkbox', { name: 'Rain' });
  fireEvent.click(box);
  return { onChange, box, state: () => box.getAttribute('aria-checked') };
}

it.each([
  ['checks an unchecked box', { defaultChecked: false }, true],
  ['unchecks a checked box', { defaultChecked: true }, false],
  ['checks an indeterminate box', { defaultChecked: 'indeterminate' }, true],
] as const)('a press %s', (_, props, next) => {
  const { onChange, state } = setUp(props);
  // Comparing the full list of calls also proves that one press reports once.
  expect(onChange.mock.calls).toEqual([[next]]);
  expect(state()).toBe(String(next));
});

it('a controlled box calls onChange and keeps its value', () => {
  const { onChange, state } = setUp({ checked: 'indeterminate' });
  expect(onChange.mock.calls).toEqual([[true]]);
  // The press asked for true, but `checked` is still 'indeterminate', which ARIA calls 'mixed'.
  expect(state()).toBe('mixed');
});

it('a disabled box ignores presses', () => {
  const { onChange, state } = setUp({ disabled: true });
  expect(onChange).not.toHaveBeenCalled();
  expect(state()).toBe('false');
});

it.each([
  ['start', 'row'],
  ['end', 'row-reverse'],
] as const)('labelPosition "%s" gives the direction %s', (labelPosition, direction) => {
  const { box } = setUp({ labelPosition });
  expect(getComputedStyle(box).flexDirection).toBe(direction);
});
