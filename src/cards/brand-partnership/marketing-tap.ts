import { logDirectEvent } from '@/analytics';

export const MODULE_NAME = 'marketing';

export const trackMarketingTap = (linkElement: string, linkText: string) =>
  logDirectEvent(
    'tap',
    {
      zEventDescription: 'next_tap',
      zModuleName: MODULE_NAME,
      zLinkElement: linkElement,
      zLinkText: linkText,
    },
    'brand-partnership',
  );
