// npm run phone:walk [-- name ...] [--test-name-pattern=...]: runs every walk, or the named ones.

// Not by name: Node 20 has no `globSync`, and would stop here before commands.mjs could say what is needed.
import fs from 'node:fs';
import { checkBuild } from '../check-build.mjs';
import { fail, run } from '../commands.mjs';
import { NATIVE_BUILD } from './build-output.mjs';

const walkFile = (name) => `tools/headless-phone/walks/${name}.walk.mjs`;

const args = process.argv.slice(2);
const options = args.filter((arg) => arg.startsWith('-'));
const names = args.filter((arg) => !arg.startsWith('-'));

// First: without packages, Node may be too old for what follows.
checkBuild(NATIVE_BUILD, 'npm run phone:bundle');
const files = names.length > 0 ? names.map(walkFile) : fs.globSync(walkFile('*'));
for (const file of files) if (!fs.existsSync(file)) fail(`There is no walk ${file}.`);

// Without the forced exit, a long timer of the application would keep a finished walk's process alive.
const { code } = await run('node', [
  '--test',
  '--test-concurrency=3',
  '--test-force-exit',
  ...options,
  ...files,
]);
process.exit(code);
