/**
 * Holds the theme's shadow tokens: CSS box-shadow strings for drop and inset shadows, and plain
 * numbers for Android. The drop table and the number table have the same keys, so one name can be
 * looked up in both, but their values are set separately and a change to one does not reach the
 * other. The inset table has no elevation levels.
 */
const NONE = '';
/**
 * Separate from the exported table so that the elevation levels can reuse these strings. They
 * start at sm, so elevation-1 is sm and elevation-5 is 2xl; editing sm changes elevation-1 too.
 */
const drop = {
  xs: '0px 1px 2px 0px rgba(0, 0, 0, 0.05)',
  sm: '0px 1px 2px 0px rgba(0, 0, 0, 0.1), 0px 1px 4px 0px rgba(0, 0, 0, 0.1)',
  md: '0px 4px 4px -2px rgba(0, 0, 0, 0.1), 0px 4px 6px -2px rgba(0, 0, 0, 0.1)',
  lg: '0px 4px 6px -4px rgba(0, 0, 0, 0.1), 0px 10px 14px -2px rgba(0, 0, 0, 0.1)',
  xl: '0px 8px 10px -6px rgba(0, 0, 0, 0.1), 0px 20px 24px -4px rgba(0, 0, 0, 0.1)',
  '2xl': '0px 24px 48px -12px rgba(0, 0, 0, 0.25)',
};

/**
 * An invert entry can be more than a recolour: md-invert and xl-invert also have other offsets and
 * blurs than md and xl.
 */
export const boxShadow = {
  drop: {
    none: NONE,
    ...drop,
    'elevation-0': NONE,
    'elevation-1': drop.sm,
    'elevation-2': drop.md,
    'elevation-3': drop.lg,
    'elevation-4': drop.xl,
    'elevation-5': drop['2xl'],
  },
  inset: {
    none: NONE,
    xs: 'inset 0px 1px 2px 0px rgba(31, 31, 31, 0.05)',
    'xs-invert': 'inset 0px 1px 2px 0px rgba(0, 0, 0, 0.05)',
    sm: 'inset 0px 1px 2px 0px rgba(31, 31, 31, 0.1), inset 0px 1px 4px 0px rgba(31, 31, 31, 0.1)',
    'sm-invert': 'inset 0px 1px 2px 0px rgba(0, 0, 0, 0.1), inset 0px 1px 4px 0px rgba(0, 0, 0, 0.1)',
    md: 'inset 0px 16px 24px -4px rgba(31, 31, 31, 0.1), inset 0px 6px 16px -8px rgba(31, 31, 31, 0.1)',
    'md-invert': 'inset 0px 4px 6px -1px rgba(0, 0, 0, 0.1), inset 0px 2px 4px -2px rgba(0, 0, 0, 0.1)',
    lg: 'inset 0px 4px 6px -4px rgba(31, 31, 31, 0.1), inset 0px 10px 14px -2px rgba(31, 31, 31, 0.1)',
    'lg-invert': 'inset 0px 4px 6px -4px rgba(0, 0, 0, 0.1), inset 0px 10px 14px -2px rgba(0, 0, 0, 0.1)',
    xl: 'inset 0px 8px 10px -6px rgba(31, 31, 31, 0.1), inset 0px 20px 24px -4px rgba(31, 31, 31, 0.1)',
    'xl-invert': 'inset 0px 16px 24px -14px rgba(0, 0, 0, 0.1), inset 0px 40px 56px -8px rgba(0, 0, 0, 0.1)',
    '2xl': 'inset 0px 24px 48px -12px rgba(31, 31, 31, 0.25)',
    '2xl-invert': 'inset 0px 24px 48px -12px rgba(0, 0, 0, 0.25)',
  },
};

/** Android `elevation` values. The named sizes are not in rising order. */
export const shadow = {
  none: 0,
  xs: 4,
  sm: 5,
  md: 2,
  lg: 6,
  xl: 1,
  '2xl': 0,
  'elevation-0': 0,
  'elevation-1': 1,
  'elevation-2': 2,
  'elevation-3': 3,
  'elevation-4': 4,
  'elevation-5': 5,
};
