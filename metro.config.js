const { globSync } = require('node:fs');
const { join } = require('node:path');
const { getConfig } = require('expo/config');
const { getDefaultConfig } = require('expo/metro-config');

// Apollo's cache runs these for every field of a response, and an inline require is a lookup on each call.
const hotFiles = globSync(
  'node_modules/{@apollo/client/{cache,masking,utilities},optimism/lib,@wry/*/lib}/**/*.js',
  { cwd: __dirname },
);
const blockList = Object.fromEntries(hotFiles.map((file) => [join(__dirname, file), true]));

const config = getDefaultConfig(__dirname);
// A module runs when something it exports is first used, not when it is imported.
config.transformer.getTransformOptions = async () => ({
  transform: { experimentalImportSupport: true, inlineRequires: { blockList } },
});
// The client needs no more of GraphQL than its language. The rest of that library runs services. One file
// for all importers: Android would otherwise bundle both its CommonJS and its ES modules.
const graphql = { type: 'sourceFile', filePath: join(__dirname, 'node_modules/graphql/language/index.mjs') };
config.resolver.resolveRequest = (context, name, platform) =>
  name === 'graphql' ? graphql : context.resolveRequest(context, name, platform);
// The development server gives out every file that Metro knows, and `.env` holds passwords.
config.resolver.blockList = [config.resolver.blockList, /[\\/]\.env[^\\/]*$/].flat();
// Babel inlines the app config into the browser bundle, and Metro's cache would keep the settings of an earlier run.
config.cacheVersion = JSON.stringify(getConfig(__dirname, { isPublicConfig: true }).exp);
module.exports = config;
