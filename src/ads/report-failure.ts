/*
 * Logs a handled error with its stage; a same-named attribute wins.
 */
import { logHandledError } from '@/core/telemetry';

export const reportFailure = (error: unknown, stage: string, attributes?: Record<string, string>) =>
  logHandledError(error, { feature: 'pxsdk', stage, ...attributes });
