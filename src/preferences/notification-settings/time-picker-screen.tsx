/*
 * Lets the user pick the daily notification time in the system dialog, behind a route that draws
 * nothing. Mounting the route opens the dialog, a result is handled and closes the route, and
 * removing the route before a result closes the dialog. `hasResult` keeps the clean-up from
 * logging a second outcome.
 */
import { Redirect } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';
import { logTimePickerCancel, logTimePickerConfirm } from '@/analytics';
import { useFeatures } from '@/core/features';
import { useCloseScreen } from '@/core/use-close-screen';
import { useTranslation } from '@/i18n';
import { useNotificationPreferences } from '@/notifications';
import { dailyTimeToDate, dateToDailyTime, roundToQuarterHour } from '@/notifications/daily-time';
import { QUARTER_HOUR_MINUTES } from '@/notifications/notification-preferences-record';
import { showTimeDialog } from '@packages/platform/time-dialog';

/** Renders nothing itself: the route lives as long as the system's time dialog. */
export function TimePickerScreen() {
  return useFeatures().notificationSettings ? <DailyTimeDialog /> : <Redirect href="/+not-found" />;
}

function DailyTimeDialog() {
  const { t } = useTranslation();
  const closeRoute = useCloseScreen();
  const { preferences, setDailyTime } = useNotificationPreferences();

  // Rounds before logging, so that the logged and the stored time are the same.
  function store(date: Date) {
    const time = dateToDailyTime(roundToQuarterHour(date));
    logTimePickerConfirm(time);
    setDailyTime(time);
  }

  /** Returns the clean-up for when the route is removed. */
  const openDialog = useEffectEvent(() => {
    let hasResult = false;
    const closeDialog = showTimeDialog({
      value: dailyTimeToDate(preferences.daily.time),
      minuteStep: QUARTER_HOUR_MINUTES,
      labels: {
        title: t('notifications.daily.timePickerTitle'),
        confirm: t('notifications.daily.timePickerConfirm'),
        cancel: t('notifications.daily.timePickerCancel'),
      },
      // `hasResult` must be set before `closeRoute`, because the unmount runs the clean-up, which
      // would otherwise log a cancel after a confirm. No date means that the user cancelled.
      onResult(date) {
        hasResult = true;
        if (date) store(date);
        else logTimePickerCancel();
        closeRoute();
      },
    });
    return () => {
      if (hasResult) return;
      closeDialog();
      logTimePickerCancel();
    };
  });

  useEffect(() => {
    let abandon: (() => void) | undefined;
    // Deferred, so that Strict Mode's extra mount neither opens a second dialog nor logs a cancel.
    const timer = setTimeout(() => (abandon = openDialog()));
    // If the unmount comes before the timer fires, `abandon` is still undefined and no dialog was
    // opened.
    return () => {
      clearTimeout(timer);
      abandon?.();
    };
  }, []);

  return null;
}
