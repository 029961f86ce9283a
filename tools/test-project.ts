import { cpSync, mkdtempSync, rmSync, symlinkSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';

/** Copies the project to a temporary folder, for a test that writes into it. The folders are links. */
export function copyProject() {
  const copy = mkdtempSync(join(tmpdir(), 'project-'));
  onTestFinished(() => rmSync(copy, { recursive: true }));
  for (const file of ['app.config.ts', 'babel.config.js', 'metro.config.js', 'package.json'])
    cpSync(file, join(copy, file));
  for (const folder of ['assets', 'config', 'node_modules', 'packages', 'src'])
    symlinkSync(resolve(folder), join(copy, folder));
  return copy;
}
