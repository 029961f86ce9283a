import { test as base, expect } from '@playwright/test';

type Options = {
  /** For a test that provokes an uncaught error on purpose: `test.use({ expectedPageError: /disk full/ })`. */
  expectedPageError: RegExp | undefined;
};

/**
 * The `test` of every browser test. Each test has a gateway session of its own, so `control` changes the weather for
 * nobody else, and fails on an uncaught error or unhandled rejection in any of its pages.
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
    await context.request.post('/control', { data: { reset: true } });

    await provide(context);

    expect(uncaught, 'uncaught errors in the page').toEqual([]);
  },
});
