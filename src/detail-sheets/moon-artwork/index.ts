export { type MoonArt, resolveMoonArtwork } from './moon-art';
export { isSouthernHemisphere, MoonArtwork, MoonPhaseIcon } from './moon-artwork';
export { buildMoonPhaseSpans, hasMoonPhase, type MoonPhaseSpan } from './moon-phase-spans';
