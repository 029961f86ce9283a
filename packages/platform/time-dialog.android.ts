import { DateTimePickerAndroid } from '@react-native-community/datetimepicker';
import type { TimeDialog } from './time-dialog';

export function showTimeDialog({ value, minuteStep, onResult }: TimeDialog): () => void {
  let isOpen = true;
  const finish = (time: Date | null) => {
    // The library reports a dialog that was closed from here as dismissed, too.
    if (!isOpen) return;
    isOpen = false;
    onResult(time);
  };

  DateTimePickerAndroid.open({
    mode: 'time',
    display: 'spinner',
    value,
    timeZoneName: 'GMT',
    minuteInterval: minuteStep,
    onValueChange: (_event, time) => finish(time),
    onDismiss: () => finish(null),
    onError: () => finish(null),
  });

  return () => {
    if (!isOpen) return;
    isOpen = false;
    // Rejects without an activity, and then there is no dialog either.
    DateTimePickerAndroid.dismiss('time').catch(() => {});
  };
}
