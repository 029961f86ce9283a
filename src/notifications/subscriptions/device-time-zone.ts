import { getTimeZone } from '@packages/platform/localization';

function getRuntimeTimeZone() {
  try {
    return Intl.DateTimeFormat().resolvedOptions().timeZone;
  } catch {
    return null;
  }
}

export const getDeviceTimeZone = (): string => getTimeZone() || getRuntimeTimeZone() || 'UTC';
