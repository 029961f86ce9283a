import { type Colors, lightColors } from '../colors';
import { iconRecords, mapTable } from '../component-records';
import { fontStack } from '../font-stack';
import { boxShadow } from '../shadows';

type Look = {
  ground?: string;
  line?: string;
  /** The ground while pressed. */
  pressed: string;
  /** Pressing sinks the button in, by an inner shadow. */
  sink?: string;
  ink: string;
  pressedInk?: string;
  disabledOpacity?: number;
};

const { inset } = boxShadow;
/** Text on a bright ground that is the same in both themes. */
const DARK_INK = 'rgb(20, 20, 20)';
/** How much is left of a disabled button. White letters go under sooner than dark ones. */
const faint = { dark: 0.2, white: 0.55 };
/** The brand and alert grounds are the same in both themes, and so are their pressed forms. */
export const PRESSED_BRAND = 'rgb(96, 1, 210)';
export const PRESSED_ALERT = 'rgb(187, 0, 10)';

function looks({ background, foreground, line, spectrum }: Colors) {
  const pressed = line['elevation-4'];
  const onColor = { sink: inset.md, ink: foreground['on-color'], disabledOpacity: faint.white };
  return {
    alert: { ground: background.alert, pressed: PRESSED_ALERT, ...onColor },
    brand: { ground: background.brand, pressed: PRESSED_BRAND, ...onColor },
    'brand-tertiary': { pressed: background['brand-secondary'], sink: inset.sm, ink: foreground.brand },
    'contrast-low': {
      ground: background['elevation-0'],
      line: line['elevation-0'],
      pressed,
      sink: inset.sm,
      ink: foreground.secondary,
    },
    'contrast-medium': {
      ground: background['elevation-5'],
      line: line['elevation-5'],
      pressed,
      sink: inset.sm,
      ink: foreground.primary,
    },
    info: {
      ground: background['elevation-4'],
      line: line.accent,
      pressed,
      sink: inset.sm,
      ink: foreground.primary,
    },
    'info-tertiary': { pressed, sink: inset.sm, ink: foreground.secondary },
    positive: {
      ground: background.positive,
      line: line.positive,
      pressed: background.positive,
      sink: inset.md,
      ink: DARK_INK,
    },
    'positive-secondary': {
      line: line.positive,
      pressed: spectrum['green-3'],
      sink: inset.sm,
      ink: foreground.positive,
    },
    'positive-tertiary': { pressed: spectrum['green-3'], sink: inset.sm, ink: foreground.positive },
    primary: { ground: background.accent, pressed: line.primary, ink: background.primary },
    secondary: {
      line: line.primary,
      pressed,
      sink: inset.sm,
      ink: foreground.accent,
      pressedInk: line.primary,
    },
    tertiary: { pressed, sink: inset.sm, ink: foreground.accent },
    warning: {
      ground: background.warning,
      line: line.warning,
      pressed: background.warning,
      sink: inset.md,
      ink: DARK_INK,
    },
    'warning-secondary': {
      line: line.warning,
      pressed: background['warning-secondary'],
      sink: inset.sm,
      ink: foreground.warning,
    },
    'warning-tertiary': { pressed: background['warning-secondary'], sink: inset.sm, ink: foreground.warning },
  } satisfies Record<string, Look>;
}

function buttonParts({
  ground = 'transparent',
  line,
  pressed,
  sink,
  ink,
  pressedInk = ink,
  disabledOpacity,
}: Look) {
  const root = {
    backgroundColor: ground,
    borderColor: line ?? 'transparent',
    borderWidth: line ? 1 : 0,
    borderRadius: 9999,
  };
  const inked = { rest: { color: ink }, pressed: { color: pressedInk }, disabled: { color: ink } };
  return {
    root: {
      rest: root,
      pressed: { ...root, backgroundColor: pressed, ...(sink ? { boxShadow: sink } : {}) } as typeof root & {
        boxShadow?: string;
      },
      disabled: { ...root, opacity: disabledOpacity },
    },
    rootText: inked,
    icon: inked,
  };
}

const label = (fontSize: number, lineHeight: number) => ({
  fontFamily: fontStack('ZarvoProductSans-Medium'),
  fontSize,
  lineHeight,
  letterSpacing: 0,
});

const root = (paddingVertical: number, paddingHorizontal: number, gap: number) => ({
  paddingVertical,
  paddingHorizontal,
  gap,
});

/** Buttons 24, 32, 40 and 48 points high. */
const buttonSizes = {
  xs: { root: { rest: root(5, 8, 4) }, rootText: { rest: label(12, 13.5) }, icon: { rest: iconRecords.xs } },
  sm: { root: { rest: root(8, 12, 6) }, rootText: { rest: label(14, 15.4) }, icon: { rest: iconRecords.sm } },
  md: { root: { rest: root(10, 16, 8) }, rootText: { rest: label(16, 20) }, icon: { rest: iconRecords.sm } },
  lg: { root: { rest: root(14, 24, 8) }, rootText: { rest: label(16, 20) }, icon: { rest: iconRecords.sm } },
};

const iconButtonSizes = {
  xs: { root: { rest: { padding: 4 } }, icon: { rest: iconRecords.sm } },
  sm: { root: { rest: { padding: 8 } }, icon: { rest: iconRecords.sm } },
  md: { root: { rest: { padding: 12 } }, icon: { rest: iconRecords.sm } },
  lg: { root: { rest: { padding: 12 } }, icon: { rest: iconRecords.md } },
  xl: { root: { rest: { padding: 16 } }, icon: { rest: iconRecords.lg } },
};

export function buttons(colors: Colors) {
  const disabledOpacity = colors === lightColors ? faint.dark : faint.white;
  return {
    button: {
      size: buttonSizes,
      variant: mapTable(looks(colors), (look) => buttonParts({ disabledOpacity, ...look })),
    },
    // An icon button takes its colours from the button variants.
    iconButton: { size: iconButtonSizes },
  };
}
