module.exports = function (api) {
  api.cache(true);
  return {
    presets: ['babel-preset-expo'],
    plugins: [
      // Must run before the React Compiler, or style variants stop changing.
      ['react-native-unistyles/plugin', { root: 'src', autoProcessPaths: ['packages/design-system'] }],
    ],
  };
};
