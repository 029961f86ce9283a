/*
 * Looks up an Expo native module by name; an absent one gives null, not an exception.
 */
import { requireOptionalNativeModule } from 'expo';
import type { NativeModules } from './native-module';

export const findNativeModule = <Name extends keyof NativeModules>(
  name: Name,
): Partial<NativeModules[Name]> | null => requireOptionalNativeModule<NativeModules[Name]>(name);
