import { readFileSync, writeFileSync } from 'node:fs';
import { join, relative } from 'node:path';

export const root = join(import.meta.dirname, '../..');

/** Writes a file of the icon kit. With "--check" it only verifies that the file is up to date. */
export function saveToKit(name: string, content: string | Buffer): void {
  const file = join(root, 'packages/design-system/icons', name);
  if (!process.argv.includes('--check')) return writeFileSync(file, content);
  if (readFileSync(file).equals(Buffer.from(content))) return;
  console.error(`${relative(root, file)} is out of date`);
  process.exitCode = 1;
}
