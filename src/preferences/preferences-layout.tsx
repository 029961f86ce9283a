import { Stack } from 'expo-router';
import { useUnistyles } from 'react-native-unistyles';

export function PreferencesLayout() {
  const { theme } = useUnistyles();
  return (
    <Stack
      screenOptions={{
        headerShown: false,
        contentStyle: { backgroundColor: theme.colors.background['elevation-0'] },
      }}
    >
      <Stack.Screen name="index" />
      <Stack.Screen name="notification-settings/[type]" />
      <Stack.Screen
        name="notification-settings/time-picker"
        options={{
          presentation: 'formSheet',
          sheetGrabberVisible: true,
          sheetAllowedDetents: 'fitToContents',
        }}
      />
    </Stack>
  );
}
