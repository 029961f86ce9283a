import type { Page } from '@playwright/test';

/** Changes what the service does from now on: gateway/README.md lists the settings. */
export const control = (page: Page, settings: object) => page.request.post('/control', { data: settings });

/** Some of the places that it knows. */
export const newYork = 1006;
export const london = 1019;
export const tokyo = 1001;
/** With an alert. */
export const seattle = 1149;
/** Under a long name. */
export const goldenGatePark = 1616;
