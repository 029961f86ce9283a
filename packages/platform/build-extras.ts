/** The values that the build configuration hands to the application. */
export function getBuildExtras(): Record<string, unknown> {
  // The bundler writes the public part of the build configuration here, as text.
  const manifest = JSON.parse(process.env.APP_MANIFEST ?? '{}') as { extra?: Record<string, unknown> };
  return manifest.extra ?? {};
}
