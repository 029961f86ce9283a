export { isSouthernHemisphere } from './hemisphere';
export { type MoonArt, resolveMoonArtwork } from './moon-art';
export { MoonArtwork, MoonPhaseIcon } from './moon-artwork';
export { buildMoonPhaseSpans, hasMoonPhase, type MoonPhaseSpan } from './moon-phase-spans';
