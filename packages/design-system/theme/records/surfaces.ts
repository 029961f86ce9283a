import type { Colors } from '../colors';
import { iconRecords, mapTable } from '../component-records';
import { fontStack } from '../font-stack';
import { boxShadow } from '../shadows';
import { typography } from '../typography';

const EMPHASIZED = fontStack('ZarvoProductSans-Medium');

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

/** Every role that colours text may name a badge: the weather service sends role names as levels. */
function badgeLooks({ background, foreground, line }: Colors) {
  const soft = (role: 'alert' | 'brand' | 'info' | 'positive' | 'warning') => ({
    ground: background[`${role}-secondary`],
    ink: foreground[`${role}-secondary`],
  });
  const neutral = { ground: line.muted, ink: foreground.secondary };
  return {
    primary: { ground: background.accent, ink: background.primary },
    accent: { ground: background.accent, ink: background.primary },
    secondary: neutral,
    tertiary: neutral,
    muted: neutral,
    'on-color': { ground: background.brand, ink: foreground['on-color'] },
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

const badgeParts = ({ ground, ink }: { ground: string; ink: string }) => ({
  root: { rest: { backgroundColor: ground, borderColor: 'transparent', borderWidth: 0 } },
  text: { rest: { color: ink } },
  icon: { rest: { color: ink } },
});

const dividerParts = (
  role: 'muted' | 'primary' | 'secondary' | 'tertiary',
  { foreground, line }: Colors,
) => ({
  root: { rest: { gap: 8 } },
  line: { rest: { borderWidth: 1, borderColor: line[role] } },
  label: { rest: { fontFamily: EMPHASIZED, fontSize: 14, lineHeight: 15.4, color: foreground[role] } },
});

type TabLook = { ground?: string; pressed?: string; ink: string };

function tabParts({ ground = 'transparent', pressed = ground, ink }: TabLook) {
  const inked = { rest: { color: ink }, pressed: { color: ink } };
  return {
    root: {
      rest: { backgroundColor: ground, borderRadius: 9999 },
      pressed: { backgroundColor: pressed, borderRadius: 9999 },
    },
    rootText: inked,
    icon: inked,
  };
}

const tabLooks = ({ background, foreground, line }: Colors) => ({
  // The selected tab is underlined in the colour of its label.
  primary: { on: { ink: foreground.brand }, off: { ink: foreground.secondary } },
  secondary: {
    on: { ground: background.accent, pressed: line.primary, ink: background.primary },
    off: { pressed: line['elevation-4'], ink: foreground.secondary },
  },
});

export function surfaces(colors: Colors) {
  const { background, foreground, line } = colors;
  return {
    badge: {
      size: { xs: badgeSize(2, 6, 11, 14), sm: badgeSize(3, 8, 12, 15), md: badgeSize(4, 10, 14, 17.5) },
      variant: mapTable(badgeLooks(colors), badgeParts),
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
      variant: mapTable(tabLooks(colors), (active) => ({ active: mapTable(active, tabParts) })),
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
