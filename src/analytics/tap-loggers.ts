import type { DisplayPreference } from '@/core/appearance';
import { logTap, themeAnalyticsValue } from './facade';

const timePicker = { moduleName: 'daily_notifications' };
const conditionDetails = { moduleName: 'condition_details' };

/** "uvIndex-close" becomes "uv-index-close". */
const toKebabCase = (text: string) => text.replace(/([a-z0-9])([A-Z])/g, '$1-$2').toLowerCase();

export const logNotificationEnabledTap = (moduleName: string, isOn: boolean) =>
  logTap({
    eventDescription: 'notification_enabled_tap',
    moduleName,
    linkElement: 'setting',
    linkText: isOn ? 'on' : 'off',
  });

export const logTimePickerConfirm = (linkText: string) =>
  logTap({ eventDescription: 'time_picker_confirm_tap', ...timePicker, linkElement: 'setting', linkText });

export const logTimePickerCancel = () =>
  logTap({
    eventDescription: 'time_picker_cancel_tap',
    ...timePicker,
    linkElement: 'close',
    linkText: 'cancel',
  });

export const logLocationNotificationTap = (moduleName: string, linkElement: string, linkText: string) =>
  logTap({ eventDescription: 'location_notification_tap', moduleName, linkElement, linkText });

export const logLocationAccessTap = (moduleName: string, linkText: string) =>
  logTap({ eventDescription: 'location_access_tap', moduleName, linkElement: 'location', linkText });

/** Overrides `zTheme` with the chosen theme, which has not been applied yet. */
function logThemeChoice(eventDescription: string, moduleName: string, preference: DisplayPreference) {
  const theme = themeAnalyticsValue(preference);
  logTap({
    eventDescription,
    moduleName,
    linkElement: 'setting',
    linkText: theme,
    customParams: { zTheme: theme },
  });
}

export const logThemeTap = (moduleName: string, preference: DisplayPreference) =>
  logThemeChoice('theme_tap', moduleName, preference);

export const logDisplayAnnouncementSaveTap = (preference: DisplayPreference) =>
  logThemeChoice('display_tap', 'display_announcement', preference);

export const logConditionDetailsTap = (moduleName: string, condition: string) =>
  logTap({
    eventDescription: 'condition_details_tap',
    moduleName,
    linkElement: 'condition_details',
    linkText: toKebabCase(condition),
  });

const logInConditionDetails = (eventDescription: string, linkElement: string, linkText: string) =>
  logTap({ eventDescription, ...conditionDetails, linkElement, linkText: toKebabCase(linkText) });

export const logConditionDayTap = (condition: string, day: string) =>
  logInConditionDetails('condition_day_tap', 'tab', `${condition}-${day}`);

export const logConditionCloseTap = (condition: string) =>
  logInConditionDetails('close_tap', 'close', `${condition}-close`);

export const logConditionChartOptionTap = (condition: string, option: string) =>
  logInConditionDetails('chart_option_tap', 'setting', `${condition}-${option}`);

export const logConditionMenuOpenTap = (condition: string) =>
  logInConditionDetails('condition_menu_tap', 'menu', condition);

export const logConditionMenuSelectTap = (condition: string) =>
  logInConditionDetails('condition_menu_select_tap', 'menu', condition);

export const logAlertShareTap = (linkText: string, shareId: string) =>
  logTap({
    eventDescription: 'alert_share_tap',
    moduleName: 'alert',
    linkElement: 'share',
    linkText,
    customParams: { zShareId: shareId },
  });
