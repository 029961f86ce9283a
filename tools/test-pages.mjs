/** Pages that only the browser tests open, with their entry files. */
export const testPages = {
  analytics: 'e2e/analytics-page.tsx',
  specimen: 'packages/design-system/specimen/entry.tsx',
};

/** The command that bundles one of them into a folder. */
export function bundleCommand(name, folder) {
  const input = ['--platform', 'web', '--dev', 'false', '--entry-file', testPages[name]];
  const output = ['--bundle-output', `${folder}/index.js`, '--assets-dest', folder];
  return ['expo', 'export:embed', ...input, ...output];
}
