import { readdirSync, readFileSync, statSync } from 'node:fs';
import { join } from 'node:path';

const filesIn = (folder: string, ending: string) =>
  readdirSync(folder, { recursive: true, encoding: 'utf8' })
    .filter((name) => name.endsWith(ending))
    .map((name) => join(folder, name));

/** The size of the program for the phone, in an export for Android. */
export const measureBytecode = (androidExport: string): number =>
  filesIn(androidExport, '.hbc').reduce((sum, file) => sum + statSync(file).size, 0);

/** All modules in an export for the browser, those of screens that are loaded later included. */
export const countBundledModules = (webExport: string): number =>
  filesIn(webExport, '.js').reduce(
    (sum, file) => sum + (readFileSync(file, 'utf8').match(/^__d\(/gm)?.length ?? 0),
    0,
  );
