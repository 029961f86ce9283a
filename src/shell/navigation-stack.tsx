import { Stack } from 'expo-router';
import { useEffect } from 'react';
import { useUnistyles } from 'react-native-unistyles';
import { markLaunchCheckpoint } from '@/core/launch-checkpoints';
import { breakpoints } from '@design-system/theme/breakpoints';
import { useWindow } from '@platform/window';

const modal = { presentation: 'modal', animation: 'slide_from_bottom', sheetGrabberVisible: true } as const;
const formSheet = {
  presentation: 'formSheet',
  sheetGrabberVisible: true,
  sheetAllowedDetents: 'fitToContents',
} as const;
const fullHeight = { sheetAllowedDetents: [1] };
const heightOfContent = { sheetAllowedDetents: 'fitToContents' } as const;

/** The screens of the root stack that open as a sheet or over everything. The others are plain pages. */
export function NavigationStack() {
  const { theme } = useUnistyles();
  const { width } = useWindow();

  useEffect(() => markLaunchCheckpoint('providers_mounted'), []);

  const on = (role: 'elevation-0' | 'elevation-1') => ({
    headerStyle: { backgroundColor: theme.colors.background[role] },
    contentStyle: { backgroundColor: theme.colors.background[role] },
  });

  return (
    <Stack screenOptions={{ headerShown: false }}>
      <Stack.Screen name="places" options={{ ...modal, ...on('elevation-0') }} />
      <Stack.Screen name="alert-list" options={{ ...formSheet, ...on('elevation-0') }} />
      <Stack.Screen name="alert-detail" options={{ ...modal, ...on('elevation-1') }} />
      <Stack.Screen name="brand-partnership" options={{ ...formSheet, ...on('elevation-0') }} />
      <Stack.Screen name="widget-location" options={{ ...formSheet, ...on('elevation-1') }} />
      <Stack.Screen name="preferences" options={{ ...modal, ...fullHeight, ...on('elevation-0') }} />
      <Stack.Screen name="condition-details" options={{ ...modal, ...fullHeight, ...on('elevation-0') }} />
      <Stack.Screen
        name="share"
        options={{
          ...modal,
          ...(width >= breakpoints.md ? fullHeight : heightOfContent),
          ...on('elevation-1'),
        }}
      />
      <Stack.Screen
        name="radar"
        options={{
          presentation: 'fullScreenModal',
          animation: 'fade',
          headerShown: false,
          contentStyle: { backgroundColor: theme.colors.background.primary },
        }}
      />
    </Stack>
  );
}
