import { execFile } from 'node:child_process';
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { promisify } from 'node:util';
import { type Page, test } from '@playwright/test';
import { bundleCommand, type testPages } from '../tools/test-pages.mjs';

const root = join(__dirname, '..');

const [appStyle] = /<style>.*<\/style>/s.exec(readFileSync(join(root, 'public/index.html'), 'utf8'))!;

const htmlShell = (title: string) => `<!doctype html><html lang="en"><title>${title}</title>
  <meta name="viewport" content="width=device-width">
  ${appStyle}
  <div id="root"></div><script src="/index.js" defer></script></html>`;

type PageName = keyof typeof testPages;

async function bundle(name: PageName) {
  // One folder per worker: with --repeat-each, copies of a test build concurrently.
  const folder = join(root, '.cache', `${name}-${test.info().parallelIndex}`);
  const [command, ...args] = bundleCommand(name, folder);
  await promisify(execFile)(command, args, { cwd: root, maxBuffer: 1e8 });
  return folder;
}

/**
 * Provides one of the pages of tools/test-pages.mjs, and returns how to open it. `npm test` bundles them beforehand,
 * because Metro would starve the tests that run beside it.
 */
export async function buildPage(title: PageName) {
  const { TEST_PAGES } = process.env;
  const folder = TEST_PAGES ? join(TEST_PAGES, title) : await bundle(title);

  return async function open(page: Page) {
    const origin = `http://${title}.test/`;
    await page.route(`${origin}**`, async (route) => {
      const path = decodeURIComponent(new URL(route.request().url()).pathname);
      if (path.includes('.')) await route.fulfill({ path: join(folder, path) });
      else await route.fulfill({ contentType: 'text/html', body: htmlShell(title) });
    });
    await page.goto(origin);
  };
}
