/**
 * Bundles the baseline with the application's own transform options and resolver, so the two stay
 * comparable.
 */
const path = require('node:path');
const { getDefaultConfig } = require('expo/metro-config');
const product = require('../../../metro.config');

// The application's Metro config, resolving libraries from its node_modules.
const config = getDefaultConfig(__dirname);
config.transformer.getTransformOptions = product.transformer.getTransformOptions;
config.resolver.resolveRequest = product.resolver.resolveRequest;
// Metro reads only the project's folder and the watched ones, and these libraries lie outside the
// former.
config.watchFolders = [path.resolve(__dirname, '../../../node_modules')];
module.exports = config;
