import { logHandledError } from '@/core/telemetry';

export const reportFailure = (stage: string) => (error: unknown) => {
  if (error instanceof Error) logHandledError(error, { feature: 'display-preference', stage });
};
