import { type Page, test as base } from '@playwright/test';

/** Each test has a weather service to itself, and changes it for nobody else. */
export const test = base.extend({
  context: async ({ context }, provide, { testId }) => {
    await context.setExtraHTTPHeaders({ 'x-gateway-session': testId });
    await context.request.post('/control', { data: { reset: true } });
    await provide(context);
  },
});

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
