import type { NativeStackNavigationOptions, Stack } from 'expo-router';
import type { ComponentProps } from 'react';

/** The native stack presents form sheets itself. */
export const asSheet = (options: NativeStackNavigationOptions) => options;

export const fullScreen: NativeStackNavigationOptions['presentation'] = 'fullScreenModal';

export const sheetLayout: ComponentProps<typeof Stack>['screenLayout'] = undefined;
