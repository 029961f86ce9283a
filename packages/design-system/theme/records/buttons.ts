/*
 * Builds the button records: sizes, which are the same for both themes, and variants, which are
 * computed from the colours passed in. `variantColors` picks a short list of colours for each
 * variant, and `buttonParts` expands it into a style for each part and state. Size records hold
 * measures and exist at `rest` alone, while variant records hold colours, borders, shadows and
 * opacity for `rest`, `pressed` and `disabled`. The two sets share no property, so neither
 * overwrites the other when they are merged.
 */
import { type Colors, lightColors } from '../colors';
import { iconRecords, mapTable } from '../component-records';
import { fontStack } from '../font-stack';
import { boxShadow } from '../shadows';

/**
 * Only the pressed background and the label colour are required. `buttonParts` has defaults for
 * the other colours, and a missing `disabledOpacity` is supplied by `buttons`.
 */
type VariantColors = {
  backgroundColor?: string;
  borderColor?: string;
  pressedBackground: string;
  pressedShadow?: string;
  color: string;
  pressedColor?: string;
  disabledOpacity?: number;
};

const { inset } = boxShadow;
/** For the bright positive and warning backgrounds, which are the same in both themes. */
const DARK_LABEL = 'rgb(20, 20, 20)';
/** White labels fade out sooner than dark ones, so they keep more opacity. */
const disabledOpacities = { dark: 0.2, white: 0.55 };
/** Like the brand and alert backgrounds, these are the same in both themes. */
export const PRESSED_BRAND = 'rgb(96, 1, 210)';
export const PRESSED_ALERT = 'rgb(187, 0, 10)';

function variantColors({ background, foreground, line, spectrum }: Colors) {
  const pressedBackground = line['elevation-4'];
  // Setting the opacity here makes `alert` and `brand` fade to 0.55 in both themes; the other
  // variants follow the theme.
  const onColor = {
    pressedShadow: inset.md,
    color: foreground['on-color'],
    disabledOpacity: disabledOpacities.white,
  };
  return {
    alert: { backgroundColor: background.alert, pressedBackground: PRESSED_ALERT, ...onColor },
    brand: { backgroundColor: background.brand, pressedBackground: PRESSED_BRAND, ...onColor },
    'brand-tertiary': {
      pressedBackground: background['brand-secondary'],
      pressedShadow: inset.sm,
      color: foreground.brand,
    },
    'contrast-low': {
      backgroundColor: background['elevation-0'],
      borderColor: line['elevation-0'],
      pressedBackground,
      pressedShadow: inset.sm,
      color: foreground.secondary,
    },
    'contrast-medium': {
      backgroundColor: background['elevation-5'],
      borderColor: line['elevation-5'],
      pressedBackground,
      pressedShadow: inset.sm,
      color: foreground.primary,
    },
    info: {
      backgroundColor: background['elevation-4'],
      borderColor: line.accent,
      pressedBackground,
      pressedShadow: inset.sm,
      color: foreground.primary,
    },
    'info-tertiary': { pressedBackground, pressedShadow: inset.sm, color: foreground.secondary },
    positive: {
      backgroundColor: background.positive,
      borderColor: line.positive,
      pressedBackground: background.positive,
      pressedShadow: inset.md,
      color: DARK_LABEL,
    },
    'positive-secondary': {
      borderColor: line.positive,
      pressedBackground: spectrum['green-3'],
      pressedShadow: inset.sm,
      color: foreground.positive,
    },
    'positive-tertiary': {
      pressedBackground: spectrum['green-3'],
      pressedShadow: inset.sm,
      color: foreground.positive,
    },
    primary: {
      backgroundColor: background.accent,
      pressedBackground: line.primary,
      color: background.primary,
    },
    secondary: {
      borderColor: line.primary,
      pressedBackground,
      pressedShadow: inset.sm,
      color: foreground.accent,
      pressedColor: line.primary,
    },
    tertiary: { pressedBackground, pressedShadow: inset.sm, color: foreground.accent },
    warning: {
      backgroundColor: background.warning,
      borderColor: line.warning,
      pressedBackground: background.warning,
      pressedShadow: inset.md,
      color: DARK_LABEL,
    },
    'warning-secondary': {
      borderColor: line.warning,
      pressedBackground: background['warning-secondary'],
      pressedShadow: inset.sm,
      color: foreground.warning,
    },
    'warning-tertiary': {
      pressedBackground: background['warning-secondary'],
      pressedShadow: inset.sm,
      color: foreground.warning,
    },
  } satisfies Record<string, VariantColors>;
}

/**
 * A default can read only the names unpacked before it, so `color` has to come before
 * `pressedColor`. Only `secondary` sets a pressed colour of its own; the labels of the other
 * variants stay as they are while pressed.
 */
function buttonParts({
  backgroundColor = 'transparent',
  borderColor,
  pressedBackground,
  pressedShadow,
  color,
  pressedColor = color,
  disabledOpacity,
}: VariantColors) {
  // A variant without a border colour gets width 0 as well as a transparent colour: `brand` has no
  // border, `info` has one of 1 point. The pressed and disabled styles spread this object, so the
  // border width does not change between states.
  const root = {
    backgroundColor,
    borderColor: borderColor ?? 'transparent',
    borderWidth: borderColor ? 1 : 0,
    borderRadius: 9999,
  };
  // The disabled label keeps its colour, since the opacity on the root fades the button as a
  // whole.
  const textColors = { rest: { color }, pressed: { color: pressedColor }, disabled: { color } };
  // Each state repeats the whole root, so its record is complete without that of `rest`. For
  // `primary`, which has no pressed shadow, the `boxShadow` key is left out instead of being set
  // to undefined, which `Object.assign` would copy over an earlier value.
  return {
    root: {
      rest: root,
      pressed: {
        ...root,
        backgroundColor: pressedBackground,
        ...(pressedShadow ? { boxShadow: pressedShadow } : {}),
      } as typeof root & {
        boxShadow?: string;
      },
      disabled: { ...root, opacity: disabledOpacity },
    },
    rootText: textColors,
    icon: textColors,
  };
}

const label = (fontSize: number, lineHeight: number) => ({
  fontFamily: fontStack('ZarvoProductSans-Medium'),
  fontSize,
  lineHeight,
  letterSpacing: 0,
});

/**
 * The height follows from the padding and the tallest content: `md` is 10 + 20 + 10 = 40 points
 * with its label, and `sm` is 8 + 16 + 8 = 32 with its icon, as its label is only 15.4 high.
 */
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

/**
 * The same padding on each side keeps the button square around its icon: `xs` is 4 + 16 + 4 = 24
 * points, `lg` is 12 + 24 + 12 = 48 and `xl` is 16 + 32 + 16 = 64.
 */
const iconButtonSizes = {
  xs: { root: { rest: { padding: 4 } }, icon: { rest: iconRecords.sm } },
  sm: { root: { rest: { padding: 8 } }, icon: { rest: iconRecords.sm } },
  md: { root: { rest: { padding: 12 } }, icon: { rest: iconRecords.sm } },
  lg: { root: { rest: { padding: 12 } }, icon: { rest: iconRecords.md } },
  xl: { root: { rest: { padding: 16 } }, icon: { rest: iconRecords.lg } },
};

export function buttons(colors: Colors) {
  // Compares by identity, so the light theme must pass the `lightColors` object itself; a copy
  // would get 0.55. The variant is spread last in the call below, so an opacity of its own wins:
  // in the light theme `primary` fades to 0.2 but `brand` to 0.55.
  const disabledOpacity = colors === lightColors ? disabledOpacities.dark : disabledOpacities.white;
  return {
    button: {
      size: buttonSizes,
      variant: mapTable(variantColors(colors), (variant) => buttonParts({ disabledOpacity, ...variant })),
    },
    // An icon button takes its colours from the button variants.
    iconButton: { size: iconButtonSizes },
  };
}
