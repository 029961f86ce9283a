/**
 * Builds the modal frame that the browser's system dialogs share. `createDialog` adds a titled,
 * still closed dialog to the page and returns it with the function that removes it. The caller
 * adds its content with `addElement`, then opens it. The colors use `light-dark()`, so they follow
 * the color scheme set on the page.
 */
const styles = `
  .phone-dialog {
    box-sizing: border-box; width: min(320px, calc(100vw - 48px)); padding: 24px; border: 0;
    border-radius: 24px; font: 16px/1.45 Roboto, system-ui, sans-serif;
    background: light-dark(#fff, #22262e); color: light-dark(#1b1f27, #f2f4f8);
    box-shadow: 0 12px 40px rgb(0 0 0 / 35%);
  }
  .phone-dialog::backdrop { background: rgb(0 0 0 / 55%); }
  .phone-dialog h2 { margin: 0 0 16px; font-size: 20px; line-height: 1.3; }
  .phone-dialog p { margin: 0 0 16px; opacity: 0.85; white-space: pre-line; }
  .phone-dialog input {
    box-sizing: border-box; width: 100%; margin-bottom: 16px; padding: 12px 16px; border: 0; border-radius: 16px;
    font: inherit; font-size: 32px; color: inherit; background: light-dark(#1557c014, #9cc2ff1f);
  }
  .phone-dialog footer { display: flex; flex-wrap: wrap; justify-content: flex-end; gap: 4px; }
  .phone-dialog button {
    min-height: 48px; padding: 0 12px; border: 0; border-radius: 24px; background: none; cursor: pointer;
    font: inherit; font-weight: 600; color: light-dark(#1557c0, #9cc2ff);
  }
  .phone-dialog button:hover { background: light-dark(#1557c014, #9cc2ff1f); }
  .phone-dialog .destructive { color: light-dark(#b3261e, #ffb4ab); }
`;

/**
 * The properties are assigned to the element as DOM properties, such as `className` or `onclick`.
 * Attributes like `role` need `setAttribute` on the returned element.
 */
export function addElement<Tag extends keyof HTMLElementTagNameMap>(
  parent: HTMLElement,
  tag: Tag,
  properties: Partial<HTMLElementTagNameMap[Tag]>,
) {
  const element = document.createElement(tag);
  Object.assign(element, properties);
  parent.append(element);
  return element;
}

/** The frame of the browser's stand-ins for system dialogs. The caller fills it and calls `showModal`. */
export function createDialog(title: string, onEscape: () => void) {
  const dialog = addElement(document.body, 'dialog', { className: 'phone-dialog' });
  dialog.setAttribute('aria-label', title);
  // The styles live inside the dialog, so they leave the page together with it.
  addElement(dialog, 'style', { textContent: styles });
  addElement(dialog, 'h2', { textContent: title });
  dialog.addEventListener('cancel', (event) => {
    // Keeps the browser from closing the dialog by itself. Closing is left to `onEscape`, which
    // has to call `remove`, or the dialog stays open.
    event.preventDefault();
    onEscape();
  });
  const remove = () => {
    // Closing first gives the focus back to the element that had it.
    dialog.close();
    dialog.remove();
  };
  return { dialog, remove };
}
