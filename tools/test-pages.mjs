/** Pages that only the browser tests open, with their entry files. */
export const testPages = {
  analytics: 'e2e/analytics-page.tsx',
  specimen: 'packages/design-system/specimen/entry.tsx',
};

/** The command that bundles one of them into a folder. */
export const bundleCommand = (name, folder) => [
  ...['expo', 'export:embed', '--platform', 'web', '--dev', 'false', '--entry-file', testPages[name]],
  ...['--bundle-output', `${folder}/index.js`, '--assets-dest', folder],
];
