/*
 * Renders `Button` and `IconButton` and checks the name and state a screen reader gets, and
 * whether a click reaches `onPress`. The two differ while loading: the first still accepts
 * presses, the second does not.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { IconButton } from '../icon-button/icon-button';
import { Button } from './button';

it('a loading button is announced as busy and stays pressable, unless it is disabled too', () => {
  const onPress = vi.fn();
  const saveButton = (props: object) => (
    <Button accessibilityLabel="Save" onPress={onPress} {...props}>
      Save
    </Button>
  );
  const { rerender } = render(saveButton({ loading: true }));
  const button = screen.getByRole('button', { name: 'Save, loading' });
  expect(button.getAttribute('aria-busy')).toBe('true');
  fireEvent.click(button);
  expect(onPress).toHaveBeenCalledOnce();

  // The same mock is kept across the rerender, so a count still at one shows that the second click
  // was ignored.
  rerender(saveButton({ loading: true, disabled: true }));
  fireEvent.click(button);
  expect(onPress).toHaveBeenCalledOnce();
});

it('a loading icon button cannot be pressed', () => {
  const onPress = vi.fn();
  render(<IconButton name="Check" accessibilityLabel="Save" loading onPress={onPress} />);
  const button = screen.getByRole('button', { name: 'Save, loading' });
  fireEvent.click(button);
  expect(button.getAttribute('aria-disabled')).toBe('true');
  expect(onPress).not.toHaveBeenCalled();
});

it('is named by its label alone, not by its icons', () => {
  render(
    <Button startIcon="Refresh" endIcon="ChevronDown">
      Try again
    </Button>,
  );
  // Testing Library matches a string name in full, so extra text from an icon would fail this.
  expect(screen.getByRole('button', { name: 'Try again' })).toBeTruthy();
});
