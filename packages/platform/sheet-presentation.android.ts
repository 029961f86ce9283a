import type { NativeStackNavigationOptions, Stack } from 'expo-router';
import type { ComponentProps } from 'react';

/** The native stack presents form sheets itself. */
export const asSheet = (options: NativeStackNavigationOptions) => options;

export const sheetLayout: ComponentProps<typeof Stack>['screenLayout'] = undefined;
