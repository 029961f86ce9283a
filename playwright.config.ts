import { defineConfig } from '@playwright/test';
import { findBrowser } from './tools/browser.mjs';
import { checkBuild } from './tools/check-build.mjs';

const port = Number(process.env.E2E_PORT ?? 4199);

// Each worker process reads this file too.
if (!process.env.TEST_WORKER_INDEX) checkBuild('dist/web/index.html', 'npm run build -- web');

export default defineConfig({
  testDir: 'e2e',
  testMatch: '*.e2e.ts',
  fullyParallel: true,
  // A starting page keeps more than one core busy, and the gateway needs one too.
  workers: '75%',
  // A busy machine may fail a test once; a bug fails it twice.
  retries: 1,
  reporter: 'list',
  timeout: 60_000,
  expect: { timeout: 15_000 },
  use: {
    baseURL: `http://127.0.0.1:${port}`,
    viewport: { width: 412, height: 870 },
    hasTouch: true,
    locale: 'en-US',
    timezoneId: 'America/New_York',
    colorScheme: 'dark',
    contextOptions: { reducedMotion: 'reduce' },
    launchOptions: {
      executablePath: findBrowser(),
      // V8's optimising compilers take a quarter of a page's processor time, and a test ends before they pay off.
      args: ['--js-flags=--no-maglev --no-turbofan'],
    },
  },
  // The gateway serves both the web build and the API.
  webServer: {
    command: `node gateway/pictures/prepare-maps.ts && node gateway/main.ts --web dist/web --port ${port}`,
    url: `http://127.0.0.1:${port}`,
    timeout: 180_000,
    reuseExistingServer: false,
  },
});
