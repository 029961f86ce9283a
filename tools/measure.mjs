// npm run measure: how fast the application is, beside the smallest one on the same libraries. See docs/speed.md.

import { existsSync } from 'node:fs';
import { join } from 'node:path';
import { provideBrowser } from './browser.mjs';
import { fail, installPackages, root, run } from './commands.mjs';
import { exportCommand } from './export-command.mjs';
import { BUNDLE } from './headless-phone/build-output.mjs';
import { BUILDS, NEEDS, readOptions } from './measure/options.mjs';

const { names, shouldBuild } = readOptions();
installPackages();
const browser = provideBrowser();
if (!browser) fail('Measuring needs Chromium: install it, or name its program in CHROMIUM_PATH.');

/**
 * Keeps a build's output back and shows it only on failure.
 */
async function build([command, ...args], folder) {
  const { code, output } = await run(command, args, { quiet: true, folder });
  if (code !== 0) fail(output);
}

/**
 * The keys also name the output folders, which keeps the two projects' exports apart.
 */
const projects = { application: root, baseline: join(root, 'tools/measure/baseline') };
const outputOf = (project, platform) => join(root, BUILDS, project, platform);
const exportBoth = (platform) =>
  Promise.all(
    Object.entries(projects).map(([name, folder]) =>
      build(exportCommand(platform, outputOf(name, platform)), folder),
    ),
  );

const builders = {
  web: () => exportBoth('web'),
  android: () => exportBoth('android'),
  phone: () => build(['npm', 'run', '--silent', 'phone:bundle']),
};

/**
 * Several measures may need the same build; the Set makes it run once.
 */
const needed = [...new Set(names.flatMap((name) => NEEDS[name]))];
/**
 * The phone has a single bundle and no baseline; another platform counts as built only when both
 * projects have an export for it.
 */
const isBuilt = (name) =>
  name === 'phone'
    ? existsSync(join(root, BUNDLE))
    : Object.keys(projects).every((project) => existsSync(outputOf(project, name)));

if (shouldBuild) {
  console.log(`Building (${needed.join(', ')}) ...`);
  // Awaited by itself, so it has finished before the builds start side by side.
  await build(['npm', 'run', '--silent', 'generate']);
  await Promise.all(needed.map((name) => builders[name]()));
} else if (!needed.every(isBuilt)) {
  fail('There are no builds to measure yet: run this once without --no-build.');
}
/**
 * Hands on this command's arguments and the browser found above.
 */
const { code } = await run('node', ['tools/measure/table.ts', ...process.argv.slice(2)], {
  env: { CHROMIUM_PATH: browser },
});
// The table's exit code becomes this command's, so a caller sees its failure.
process.exit(code);
