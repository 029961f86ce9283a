import type { NativeStackNavigationOptions } from 'expo-router';

/** The phone shows sheets by itself. */
export const asSheet = (options: NativeStackNavigationOptions) => options;

export const sheetLayout = undefined;
