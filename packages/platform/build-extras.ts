type Manifest = { version?: string; extra?: Record<string, unknown> };

// Expo inlines the public app config here, as JSON.
const readManifest = () => JSON.parse(process.env.APP_MANIFEST ?? '{}') as Manifest;

/** The `extra` of app.config.ts. */
export const getBuildExtras = (): Record<string, unknown> => readManifest().extra ?? {};

export const getAppVersion = (): string | null => readManifest().version ?? null;
