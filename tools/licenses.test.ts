/*
 * Runs writeLicenses on a made-up project in a temporary folder and compares the sections of the
 * file it writes. The lock file mixes packages to list with ones to leave out, a development tool
 * and a package for one operating system, and has one package at two versions.
 */
import { mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { writeLicenses } from './licenses.mjs';

it('lists each licence once, with every package that can be in the application', () => {
  const root = mkdtempSync(join(tmpdir(), 'licenses-'));
  onTestFinished(() => rmSync(root, { recursive: true }));
  const files = {
    'LICENSES.md': 'Icons: MIT\n',
    'package-lock.json': JSON.stringify({
      packages: {
        '': { version: '1.0.0' },
        'node_modules/@maps/tiles': { version: '2.0.0', license: 'Apache-2.0' },
        'node_modules/@maps/tiles/node_modules/cache': { version: '1.5.0', license: 'MIT' },
        'node_modules/bundler': { version: '3.0.0', license: 'MIT', dev: true },
        'node_modules/bundler-linux': { version: '3.0.0', license: 'MIT', optional: true, os: ['linux'] },
        'node_modules/cache': { version: '2.1.0', license: 'MIT' },
        'node_modules/tiny': { version: '0.1.0', license: 'ISC' },
      },
    }),
    'node_modules/@maps/tiles/LICENSE.txt': 'The Apache License',
    'node_modules/@maps/tiles/NOTICE': 'Made by Maps',
    'node_modules/@maps/tiles/node_modules/cache/license': 'Cache may be copied\n',
    'node_modules/bundler/LICENSE': 'Not in the application',
    'node_modules/bundler-linux/LICENSE': 'Nor this',
    'node_modules/cache/LICENSE.md': 'Cache may be copied',
    'node_modules/tiny/index.js': '',
  };
  for (const [path, content] of Object.entries(files)) {
    // Some files share a folder, which then exists already; `recursive` accepts that.
    mkdirSync(dirname(join(root, path)), { recursive: true });
    writeFileSync(join(root, path), content);
  }

  writeLicenses(root, join(root, 'dist/web/licenses.txt'));

  // The two cache licences differ only in a final line break, which trimming removes, so both
  // versions share a section. tiny has no licence file and falls back to the name in the lock
  // file.
  expect(readFileSync(join(root, 'dist/web/licenses.txt'), 'utf8').split(/\n=+\n\n/)).toEqual([
    'Icons: MIT\n',
    '@maps/tiles 2.0.0\n\nThe Apache License\n\nMade by Maps\n',
    'cache 1.5.0\ncache 2.1.0\n\nCache may be copied\n',
    'tiny 0.1.0\n\nLicence: ISC\n',
  ]);
});
