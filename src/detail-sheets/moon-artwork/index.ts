export { type MoonArt, type MoonFields, resolveMoonArtwork } from './moon-art';
export { isSouthernHemisphere, MoonArtwork, MoonPhaseIcon } from './moon-artwork';
export { buildMoonPhaseSpans, hasMoonPhase, type MoonDay, type MoonPhaseSpan } from './moon-phase-spans';
