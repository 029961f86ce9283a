// With source maps, as in a release: Hermes then leaves the debug data out of the bytecode.
const FLAGS = { web: [], android: ['--source-maps'] };

export const platforms = Object.keys(FLAGS);

/** Exports the Expo project in the current folder. */
export const exportCommand = (platform, output = `dist/${platform}`) => [
  'expo',
  'export',
  '--platform',
  platform,
  '--output-dir',
  output,
  ...FLAGS[platform],
];
