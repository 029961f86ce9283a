/*
 * Builds the records for badges, dividers, popovers, tabs and toasts. Small functions turn a few
 * colours into a style for each part, and for badges and tabs `mapTable` runs them over the
 * variants and keeps the variant names as keys. `surfaces` joins the results with the sizes, which
 * do not depend on the theme's colours. Only tabs have pressed records; the other components have
 * `rest` alone.
 */
import type { Colors } from '../colors';
import { iconRecords, mapTable } from '../component-records';
import { fontStack } from '../font-stack';
import { boxShadow } from '../shadows';
import { typography } from '../typography';

const EMPHASIZED = fontStack('ZarvoProductSans-Medium');

/**
 * The height is the line height plus twice the vertical padding: 2 + 14 + 2 = 18 points for `xs`,
 * 3 + 15 + 3 = 21 for `sm` and 4 + 17.5 + 4 = 25.5 for `md`. The icon is 12 points at each size,
 * less than the text line, so it does not add to the height.
 */
const badgeSize = (
  paddingVertical: number,
  paddingHorizontal: number,
  fontSize: number,
  lineHeight: number,
) => ({
  root: { rest: { borderRadius: 9999, gap: 4, paddingVertical, paddingHorizontal } },
  text: { rest: { fontFamily: EMPHASIZED, fontSize, lineHeight, letterSpacing: 0 } },
  icon: { rest: iconRecords.xs },
});

/** One variant per foreground role: the weather service sends role names as the colours of its levels. */
function badgeColors({ background, foreground, line }: Colors) {
  // The key is built from the role, so a role needs a `-secondary` colour among both the
  // backgrounds and the foregrounds: `soft('info')` reads `info-secondary` from each.
  const soft = (role: 'alert' | 'brand' | 'info' | 'positive' | 'warning') => ({
    backgroundColor: background[`${role}-secondary`],
    color: foreground[`${role}-secondary`],
  });
  const neutral = { backgroundColor: line.muted, color: foreground.secondary };
  // The five soft roles look the same with and without `-secondary`, so both names work as a
  // variant. The keys must match the role names exactly, because a record is found by its path.
  return {
    primary: { backgroundColor: background.accent, color: background.primary },
    accent: { backgroundColor: background.accent, color: background.primary },
    secondary: neutral,
    tertiary: neutral,
    muted: neutral,
    'on-color': { backgroundColor: background.brand, color: foreground['on-color'] },
    alert: soft('alert'),
    'alert-secondary': soft('alert'),
    brand: soft('brand'),
    'brand-secondary': soft('brand'),
    info: soft('info'),
    'info-secondary': soft('info'),
    positive: soft('positive'),
    'positive-secondary': soft('positive'),
    warning: soft('warning'),
    'warning-secondary': soft('warning'),
  };
}

/**
 * The border is set to 0 explicitly, so merging this record after another one also removes a
 * border that the other had set.
 */
const badgeParts = ({ backgroundColor, color }: { backgroundColor: string; color: string }) => ({
  root: { rest: { backgroundColor, borderColor: 'transparent', borderWidth: 0 } },
  text: { rest: { color } },
  icon: { rest: { color } },
});

/**
 * One role picks both colours, so the line and its label belong together: `muted` reads
 * `line.muted` and `foreground.muted`. Dividers have no size records, so the gap and the type
 * measures sit here with the colours.
 */
const dividerParts = (
  role: 'muted' | 'primary' | 'secondary' | 'tertiary',
  { foreground, line }: Colors,
) => ({
  root: { rest: { gap: 8 } },
  line: { rest: { borderWidth: 1, borderColor: line[role] } },
  label: { rest: { fontFamily: EMPHASIZED, fontSize: 14, lineHeight: 15.4, color: foreground[role] } },
});

type TabColors = { backgroundColor?: string; pressed?: string; color: string };

/**
 * The defaults run from left to right: a missing background is transparent, and a missing
 * `pressed` repeats the background. So a `primary` tab keeps its background when pressed, while a
 * `secondary` tab that is off goes from transparent to `line['elevation-4']`. The corners are
 * repeated because the pressed record does not include the one for `rest`.
 */
function tabParts({ backgroundColor = 'transparent', pressed = backgroundColor, color }: TabColors) {
  const textColors = { rest: { color }, pressed: { color } };
  return {
    root: {
      rest: { backgroundColor, borderRadius: 9999 },
      pressed: { backgroundColor: pressed, borderRadius: 9999 },
    },
    rootText: textColors,
    icon: textColors,
  };
}

const tabColors = ({ background, foreground, line }: Colors) => ({
  // The selected tab is underlined in the colour of its label.
  primary: { on: { color: foreground.brand }, off: { color: foreground.secondary } },
  secondary: {
    on: { backgroundColor: background.accent, pressed: line.primary, color: background.primary },
    off: { pressed: line['elevation-4'], color: foreground.secondary },
  },
});

/**
 * Tabs nest two tables, first the variant and then on or off, which gives paths such as
 * `tab/variant/secondary/active/on/root/pressed`. Popovers, tabs and toasts have a single size
 * named `default`, which keeps their measures on the size axis. The toast variants colour the text
 * and the icon; these records set no background for a toast.
 */
export function surfaces(colors: Colors) {
  const { background, foreground, line } = colors;
  return {
    badge: {
      size: { xs: badgeSize(2, 6, 11, 14), sm: badgeSize(3, 8, 12, 15), md: badgeSize(4, 10, 14, 17.5) },
      variant: mapTable(badgeColors(colors), badgeParts),
    },
    divider: {
      variant: {
        muted: dividerParts('muted', colors),
        primary: dividerParts('primary', colors),
        secondary: dividerParts('secondary', colors),
        tertiary: dividerParts('tertiary', colors),
      },
    },
    popover: {
      size: { default: { root: { rest: { borderRadius: 16, gap: 4, padding: 16 } } } },
      variant: {
        default: {
          root: {
            rest: {
              backgroundColor: background['elevation-5'],
              borderColor: line['elevation-5'],
              borderWidth: 1,
              boxShadow: boxShadow.drop['elevation-5'],
            },
          },
        },
      },
    },
    tab: {
      size: {
        default: {
          root: { rest: { gap: 6, height: 40, paddingHorizontal: 16 } },
          rootText: {
            rest: {
              fontFamily: EMPHASIZED,
              fontSize: 16,
              lineHeight: typography.ui1.lineHeight,
              letterSpacing: 0,
            },
          },
          icon: { rest: iconRecords.sm },
        },
      },
      variant: mapTable(tabColors(colors), (active) => ({ active: mapTable(active, tabParts) })),
    },
    toast: {
      size: { default: { root: { rest: { borderRadius: 24, paddingHorizontal: 20, paddingVertical: 16 } } } },
      variant: {
        info: {
          rootText: { rest: { color: foreground.primary } },
          icon: { rest: { color: foreground.info } },
        },
        warning: {
          rootText: { rest: { color: foreground.primary } },
          icon: { rest: { color: foreground.warning } },
        },
      },
    },
  };
}
