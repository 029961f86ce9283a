/*
 * Sets up the stack navigator of the preferences routes: the main screen, the notification details
 * and the time picker. Headers are hidden, and the theme colours the background. The time picker
 * alone asks for a form sheet, fitted to its content.
 */
import { Stack } from 'expo-router';
import { useTheme } from '@packages/design-system';
import { asSheet, sheetLayout } from '@packages/platform/sheet-presentation';

export function PreferencesLayout() {
  const theme = useTheme();
  return (
    <Stack
      screenLayout={sheetLayout}
      screenOptions={{
        headerShown: false,
        contentStyle: { backgroundColor: theme.colors.background['elevation-0'] },
      }}
    >
      {/* Singular, so that a double tap on a slow phone opens one screen. */}
      <Stack.Screen name="index" dangerouslySingular />
      <Stack.Screen name="notification-settings/[type]" dangerouslySingular />
      <Stack.Screen
        name="notification-settings/time-picker"
        dangerouslySingular
        options={asSheet({
          presentation: 'formSheet',
          sheetGrabberVisible: true,
          sheetAllowedDetents: 'fitToContents',
        })}
      />
    </Stack>
  );
}
