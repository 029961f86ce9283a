// Not by name: Node 20 has no `globSync`, and would stop here before anything could say what is needed.
import fs from 'node:fs';

/** Ends the process when there is no build to test, and warns when the sources are newer than it. */
export function checkBuild(file, command) {
  if (!fs.existsSync(file)) {
    console.error(`There is nothing to test yet: run "${command}" first.`);
    process.exit(1);
  }
  const sources = fs.globSync('{src,packages}/**/*.{ts,tsx}', { exclude: (name) => name.includes('.test.') });
  const changedAt = Math.max(...sources.map((source) => fs.statSync(source).mtimeMs));
  if (changedAt > fs.statSync(file).mtimeMs)
    console.warn(`This tests an old build: the sources have changed since "${command}".`);
}
