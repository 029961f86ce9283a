import { simulateNativeCall } from './browser-phone';

/** Invokes a callable cloud function in the default region and resolves to its result. */
export const callFunction = (name: string, payload: object): Promise<unknown> =>
  simulateNativeCall('functions', 'callFunction', { name, payload }, () => null);
