// Part of npm run generate. Callers are checked against the browser's side of a module only, so this lets the compiler
// check that the Android side exports the same, with types that can stand in for it.

import { globSync, writeFileSync } from 'node:fs';

const pairs = globSync('{src,packages}/**/*.android.{ts,tsx}')
  .sort()
  .map((file) => {
    const android = `../../${file.replace(/\.tsx?$/, '')}`;
    return `  Twin<typeof import('${android.replace(/\.android$/, '')}'), typeof import('${android}')>,\n`;
  });
writeFileSync(
  '.expo/types/twins.ts',
  `// Written by npm run generate.
type Twin<Browser, Android extends Browser> = [Browser, Android];
export type Twins = [\n${pairs.join('')}];\n`,
);
