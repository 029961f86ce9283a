import { execFile } from 'node:child_process';
import { join } from 'node:path';
import { promisify } from 'node:util';
import { type Page, test } from '@playwright/test';

const root = join(__dirname, '..');

const frame = (title: string) => `<!doctype html><html lang="en"><title>${title}</title>
  <meta name="viewport" content="width=device-width">
  <style>html, body, #root { height: 100% } body { margin: 0; overflow: hidden } #root { display: flex }</style>
  <div id="root"></div><script src="/index.js" defer></script></html>`;

/** Builds a page of our components that only tests open, and tells how to open it. */
export async function buildPage(title: string, entryFile: string) {
  // A folder for each worker: a repeated test is built side by side with itself.
  const built = join(root, '.cache', `${title}-${test.info().parallelIndex}`);
  const build = ['export:embed', '--platform', 'web', '--dev', 'false', '--entry-file', entryFile];
  const output = ['--bundle-output', join(built, 'index.js'), '--assets-dest', built];
  await promisify(execFile)('expo', [...build, ...output], { cwd: root, maxBuffer: 1e8 });

  return async function open(page: Page) {
    const address = `http://${title}.test/`;
    await page.route(`${address}**`, async (route) => {
      const path = decodeURIComponent(new URL(route.request().url()).pathname);
      if (path.includes('.')) await route.fulfill({ path: join(built, path) });
      else await route.fulfill({ contentType: 'text/html', body: frame(title) });
    });
    await page.goto(address);
  };
}
