import { themes } from '@packages/design-system';

// Both themes use the dark theme's severity colours.
const { spectrum, foreground } = themes.dark.colors;

export const SEVERITY_TIER_COLORS = {
  extreme: spectrum['red-9'],
  severe: spectrum['orange-9'],
  moderate: spectrum['yellow-9'],
};

export const SEVERITY_WARNING_YELLOW = SEVERITY_TIER_COLORS.moderate;

const severityColors = new Map<string | null | undefined, string>([
  ['RED', SEVERITY_TIER_COLORS.extreme],
  ['ORANGE', SEVERITY_TIER_COLORS.severe],
]);

/** The colour of an alert's severity; yellow for any severity below orange or unknown. */
export const severityColor = (severity: string | null | undefined): string =>
  severityColors.get(severity) ?? SEVERITY_WARNING_YELLOW;

/** The foreground colour of that alias, if there is one. */
export const severityAliasColor = (alias: string | null | undefined): string | undefined =>
  Object.entries(foreground).find(([name]) => name === alias)?.[1];
