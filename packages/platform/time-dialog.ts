import { addElement, createDialog } from './browser-dialog';
import { logNativeCall } from './browser-phone';

/** Its dates carry the time of day in UTC. */
export type TimeDialog = {
  value: Date;
  minuteStep: 1 | 5 | 10 | 15 | 20 | 30;
  /** For the browser's dialog. Android's brings its own texts. */
  labels: { title: string; confirm: string; cancel: string };
  /** Called once: with the confirmed time, which may be off the step when typed, or with null when dismissed. */
  onResult: (time: Date | null) => void;
};

const twoDigits = (part: number) => String(part).padStart(2, '0');

/** Shows the system's time dialog. The returned function closes it without a result. */
export function showTimeDialog({ value, minuteStep, labels, onResult }: TimeDialog): () => void {
  const initial = `${twoDigits(value.getUTCHours())}:${twoDigits(value.getUTCMinutes())}`;
  logNativeCall('time-dialog', 'showTimeDialog', { value: initial, minuteStep });

  const { dialog, remove } = createDialog(labels.title, () => finish(null));
  const finish = (time: Date | null) => {
    remove();
    onResult(time);
  };

  // Without `noValidate` the browser would refuse a typed time between two steps.
  const form = addElement(dialog, 'form', { noValidate: true });
  const field = addElement(form, 'input', { type: 'time', value: initial, step: String(minuteStep * 60) });
  field.setAttribute('aria-label', labels.title);
  const footer = addElement(form, 'footer', {});
  addElement(footer, 'button', { type: 'button', textContent: labels.cancel, onclick: () => finish(null) });
  addElement(footer, 'button', { type: 'submit', textContent: labels.confirm });

  form.addEventListener('submit', (event) => {
    event.preventDefault();
    // A partly erased time has no value.
    if (!field.value) return field.focus();
    const [hours = 0, minutes = 0] = field.value.split(':').map(Number);
    const time = new Date(value);
    time.setUTCHours(hours, minutes, 0, 0);
    finish(time);
  });
  dialog.showModal();
  return remove;
}
