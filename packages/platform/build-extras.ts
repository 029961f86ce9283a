type Manifest = { version?: string; extra?: Record<string, unknown> };

// The bundler writes the public part of the build configuration here, as text.
const readManifest = () => JSON.parse(process.env.APP_MANIFEST ?? '{}') as Manifest;

/** The values that the build configuration hands to the application. */
export const getBuildExtras = (): Record<string, unknown> => readManifest().extra ?? {};

export const getAppVersion = (): string | null => readManifest().version ?? null;
