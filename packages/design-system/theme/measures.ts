/** Lengths that both themes share, in points. */

// oxfmt-ignore
const spacingSteps = [
  '0', '0.5', '1', '1.5', '2', '2.5', '3', '3.5', '4', '4.5', '5', '5.5', '6', '7', '8', '9', '10', '11', '12', '14',
  '16', '20', '24', '28', '32', '36', '40', '44', '48', '52', '56', '60', '64', '72', '80', '96',
] as const;

export type SpacingKey = (typeof spacingSteps)[number] | 'px';

/**
 * One step is 4 points: `0.5` gives 2 and `14` gives 56. `px` stands apart because a single point
 * is not one of the steps. The cast restores the key names, which `Object.fromEntries` loses.
 */
export const spacing = {
  ...Object.fromEntries(spacingSteps.map((step) => [step, 4 * Number(step)])),
  px: 1,
} as Record<SpacingKey, number>;

export const borderRadius = { none: 0, xs: 4, sm: 8, md: 12, lg: 24, xl: 32, full: 9999 };

export const borderWidth = {
  none: 0,
  thin: 1,
  medium: 2,
  thick: 4,
  'elevation-0': 1,
  'elevation-1': 1,
  'elevation-2': 1,
  'elevation-3': 1,
  'elevation-4': 1,
  'elevation-5': 1,
};

/**
 * `iconRecords` repeats these sizes as its own literals.
 */
export const iconSize = { xs: 12, sm: 16, md: 24, lg: 32 };

export const avatarSize = { '2xs': 20, xs: 24, sm: 28, md: 40, lg: 52, xl: 64, '2xl': 72, '3xl': 80 };
