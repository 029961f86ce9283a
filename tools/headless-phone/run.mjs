// npm run phone:walk [-- name ...] [--test-name-pattern=...]: runs every walk, or the named ones.

import { existsSync, globSync, statSync } from 'node:fs';
import { fail, run } from '../commands.mjs';
import { NATIVE_BUILD } from './build-output.mjs';

const walkFile = (name) => `tools/headless-phone/walks/${name}.walk.mjs`;

const args = process.argv.slice(2);
const options = args.filter((arg) => arg.startsWith('-'));
const names = args.filter((arg) => !arg.startsWith('-'));
const files = names.length > 0 ? names.map(walkFile) : globSync(walkFile('*'));

if (!existsSync(NATIVE_BUILD)) fail('There is no bundle yet: run "npm run phone:bundle" first.');
const changedAt = Math.max(...globSync('{src,packages}/**/*.{ts,tsx}').map((file) => statSync(file).mtimeMs));
if (changedAt > statSync(NATIVE_BUILD).mtimeMs)
  console.warn('The sources have changed since "npm run phone:bundle".');
for (const file of files) if (!existsSync(file)) fail(`There is no walk ${file}.`);

// Without the forced exit, a long timer of the application would keep a finished walk's process alive.
const { code } = await run('node', [
  '--test',
  '--test-concurrency=3',
  '--test-force-exit',
  ...options,
  ...files,
]);
process.exit(code);
