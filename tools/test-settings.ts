import { createRequire } from 'node:module';
import { readBuildExtras } from '../config/build-settings.ts';

// Tests run with the settings of a local build, whatever the machine's own environment says.
process.env.APP_MANIFEST = JSON.stringify({ version: '1.0.0', extra: readBuildExtras({}) });

// Vitest resolves a required image to its path, but not for this extension.
const { extensions } = createRequire(import.meta.url);
extensions['.jpg'] = extensions['.png'];
