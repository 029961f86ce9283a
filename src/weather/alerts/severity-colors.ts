import { themes } from '@design-system';

// Severity looks the same in both themes: these are the dark one's colours, which stand on either ground.
const { spectrum, foreground } = themes.dark.colors;

export const SEVERITY_TIER_COLORS = {
  extreme: spectrum['red-9'],
  severe: spectrum['orange-9'],
  moderate: spectrum['yellow-9'],
};

/** The colour that the service names for an alert, if it is one of the colours for text. */
export const severityAliasColor = (alias: string | null | undefined): string | undefined =>
  Object.entries(foreground).find(([name]) => name === alias)?.[1];
