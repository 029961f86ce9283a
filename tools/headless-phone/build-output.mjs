// What bundle.mjs hands to the walks.

export const BUNDLE = '.cache/phone/bundle.js';
/** The autolinked libraries and the public app config, as JSON. */
export const NATIVE_BUILD = '.cache/phone/native-build.json';
/** The origin that the bundle is configured with. The phone routes it to the local gateway. */
export const GATEWAY = 'https://gateway.test';
