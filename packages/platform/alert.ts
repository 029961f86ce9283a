import { tellPhone } from './browser-phone';

export type AlertButton = {
  text: string;
  /** "cancel" is also what leaving the dialog with the Escape key means. */
  style?: 'default' | 'cancel' | 'destructive';
  onPress?: () => void;
};

export type Alert = { title: string; message?: string; buttons: AlertButton[] };

const styles = `
  .phone-alert {
    box-sizing: border-box; width: min(320px, calc(100vw - 48px)); padding: 24px; border: 0;
    border-radius: 24px; font: 16px/1.45 Roboto, system-ui, sans-serif;
    background: light-dark(#fff, #22262e); color: light-dark(#1b1f27, #f2f4f8);
    box-shadow: 0 12px 40px rgb(0 0 0 / 35%);
  }
  .phone-alert::backdrop { background: rgb(0 0 0 / 55%); }
  .phone-alert h2 { margin: 0 0 16px; font-size: 20px; line-height: 1.3; }
  .phone-alert p { margin: 0 0 16px; opacity: 0.85; white-space: pre-line; }
  .phone-alert footer { display: flex; flex-wrap: wrap; justify-content: flex-end; gap: 4px; }
  .phone-alert button {
    min-height: 48px; padding: 0 12px; border: 0; border-radius: 24px; background: none; cursor: pointer;
    font: inherit; font-weight: 600; color: light-dark(#1557c0, #9cc2ff);
  }
  .phone-alert button:hover { background: light-dark(#1557c014, #9cc2ff1f); }
  .phone-alert .destructive { color: light-dark(#b3261e, #ffb4ab); }
`;

function addElement<Tag extends keyof HTMLElementTagNameMap>(
  parent: HTMLElement,
  tag: Tag,
  properties: Partial<HTMLElementTagNameMap[Tag]>,
) {
  const element = Object.assign(document.createElement(tag), properties);
  parent.append(element);
  return element;
}

/** Shows the system's dialog. A browser's own cannot name its buttons, so this one is drawn here. */
export function showAlert({ title, message, buttons }: Alert): void {
  tellPhone('alert', 'showAlert', { title, message, buttons: buttons.map(({ text }) => text) });

  const dialog = addElement(document.body, 'dialog', { className: 'phone-alert' });
  const close = (button?: AlertButton) => {
    dialog.close();
    dialog.remove();
    button?.onPress?.();
  };

  dialog.setAttribute('role', 'alertdialog');
  dialog.setAttribute('aria-label', title);
  addElement(dialog, 'style', { textContent: styles });
  addElement(dialog, 'h2', { textContent: title });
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
  dialog.addEventListener('cancel', (event) => {
    event.preventDefault();
    close(buttons.find(({ style }) => style === 'cancel'));
  });
  dialog.showModal();
}
