import { test as base, expect } from '@playwright/test';
import { control } from './weather-service';

type Options = {
  /** For a test that provokes an uncaught error on purpose: `test.use({ expectedPageError: /disk full/ })`. */
  expectedPageError: RegExp | undefined;
};

/**
 * The `test` of every browser test. Each test has a gateway session of its own, with the stopped clock and plain photos
 * of `defaults` in weather-service.ts, and fails on an uncaught error or unhandled rejection in any of its pages.
 */
export const test = base.extend<Options>({
  expectedPageError: [undefined, { option: true }],

  context: async ({ context, expectedPageError }, provide, { testId }) => {
    const uncaught: string[] = [];
    context.on('weberror', (event) => {
      const { message, stack } = event.error();
      if (!expectedPageError?.test(message)) uncaught.push(stack || message);
    });
    await context.setExtraHTTPHeaders({ 'x-gateway-session': testId });
    // A retry, or another run against the same gateway, has the same id.
    await control(context, { reset: true });

    await provide(context);

    expect(uncaught, 'uncaught errors in the page').toEqual([]);
  },
});
