import { addElement, createDialog } from './browser-dialog';
import { logNativeCall } from './browser-phone';

type AlertButton = {
  text: string;
  /** Escape also triggers the "cancel" button. */
  style?: 'default' | 'cancel' | 'destructive';
  onPress?: () => void;
};

export type Alert = {
  title: string;
  message?: string;
  /** Left out, the dialog has one "OK" button. */
  buttons?: AlertButton[];
};

/** Shows the system's dialog. `window.confirm` cannot label its buttons, so the browser renders a <dialog>. */
export function showAlert({ title, message, buttons = [{ text: 'OK' }] }: Alert): void {
  logNativeCall('alert', 'showAlert', { title, message, buttons: buttons.map(({ text }) => text) });

  const { dialog, remove } = createDialog(title, () =>
    close(buttons.find(({ style }) => style === 'cancel')),
  );
  const close = (button?: AlertButton) => {
    remove();
    button?.onPress?.();
  };

  dialog.setAttribute('role', 'alertdialog');
  if (message) {
    addElement(dialog, 'p', { textContent: message });
    dialog.setAttribute('aria-description', message);
  }
  const footer = addElement(dialog, 'footer', {});
  for (const button of buttons)
    addElement(footer, 'button', {
      textContent: button.text,
      className: button.style ?? 'default',
      onclick: () => close(button),
    });
  dialog.showModal();
}
