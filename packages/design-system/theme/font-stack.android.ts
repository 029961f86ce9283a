import type { TextFace } from './font-stack';

/** Android takes a single family name, and falls back to the system's sans for characters that it lacks. */
export const fontStack = (face: TextFace): string => face;
