// npm run phone:bundle: builds what the headless phone runs. Autolinking and the app config are resolved here, once,
// because every walk file runs in a process of its own.

import { mkdirSync, writeFileSync } from 'node:fs';
import { dirname } from 'node:path';
import { fail, installPackages, run } from '../commands.mjs';
import { BUNDLE, GATEWAY, NATIVE_BUILD } from './build-output.mjs';

// For the manifest only. The bundle reads it at run time, and without them shares Metro's cache with the release build.
const settings = {
  ZARVO_GATEWAY_URL: `${GATEWAY}/graphql`,
  ZARVO_GEOCODING_URL: `${GATEWAY}/geocoding/v5/mapbox.places`,
};

async function outputOf(commandLine, env) {
  const [command, ...args] = commandLine.split(/\s+/);
  const { code, output, stdout } = await run(command, args, { quiet: true, env });
  if (code !== 0) fail(output);
  return stdout;
}
const jsonOf = async (commandLine, env) => JSON.parse(await outputOf(`${commandLine} --json`, env));

installPackages();
mkdirSync(dirname(BUNDLE), { recursive: true });
const [{ dependencies }, { modules }, manifest] = await Promise.all([
  jsonOf('expo-modules-autolinking react-native-config -p android'),
  jsonOf('expo-modules-autolinking resolve -p android'),
  jsonOf('expo config --type public', settings),
  outputOf(`expo export:embed --platform android --dev false --minify false --entry-file index.ts
    --bundle-output ${BUNDLE} --sourcemap-output ${BUNDLE}.map`),
]);
const libraryFolders = Object.values(dependencies).map(({ root }) => root);
const expoFolders = modules.flatMap(({ projects }) => projects.map(({ sourceDir }) => sourceDir));
writeFileSync(NATIVE_BUILD, JSON.stringify({ libraryFolders, expoFolders, manifest }));
console.log(`Bundled to ${BUNDLE}.`);
