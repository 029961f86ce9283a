/*
 * Tests the browser's `showAlert` through the DOM it builds. Each test opens the same two-button
 * alert, acts on it as a user would, and checks which handler ran.
 */
import { fireEvent, screen } from '@testing-library/react';
import { showAlert } from './alert';

function openAlert() {
  const onCancel = vi.fn<() => void>();
  const onOpenSettings = vi.fn<() => void>();
  showAlert({
    title: 'Turn on location',
    message: 'To see weather at your current location, allow access.',
    buttons: [
      { text: 'Not now', style: 'cancel', onPress: onCancel },
      { text: 'Open settings', onPress: onOpenSettings },
    ],
  });
  return { onCancel, onOpenSettings };
}

it('is a labelled dialog with real buttons, and closes before calling the handler', () => {
  const { onCancel, onOpenSettings } = openAlert();
  const dialog = screen.getByRole('alertdialog', { name: 'Turn on location' });
  expect(dialog.getAttribute('aria-description')).toContain('allow access');
  // This has to be checked during the call: afterwards the dialog would be gone in either order.
  onOpenSettings.mockImplementation(() => expect(dialog.isConnected).toBe(false));

  fireEvent.click(screen.getByRole('button', { name: 'Open settings' }));

  expect(onOpenSettings).toHaveBeenCalledOnce();
  expect(onCancel).not.toHaveBeenCalled();
});

it('calls the cancel button on Escape', () => {
  const { onCancel } = openAlert();
  // A browser turns Escape in an open <dialog> into this event.
  fireEvent(screen.getByRole('alertdialog'), new Event('cancel', { cancelable: true }));

  // Escape runs the handler of the button styled "cancel", here "Not now". The dialog must then be
  // gone as well, since the code prevents the event's default and removes the element itself.
  expect(onCancel).toHaveBeenCalledOnce();
  expect(screen.queryByRole('alertdialog')).toBeNull();
});
