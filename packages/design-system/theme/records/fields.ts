/*
 * Builds the records for chips, inputs and links. Chips and inputs pair size records, which hold
 * measures and type, with variant records computed from the colours passed in. Links hold type and
 * icon measures but no colours, so one table serves both themes. Text styles come from the named
 * ramps in `typography`, so a change to a ramp reaches the parts that name it here.
 */
import type { Colors } from '../colors';
import { mapTable } from '../component-records';
import { boxShadow } from '../shadows';
import { type RampName, typography } from '../typography';

const { inset } = boxShadow;

const icon = {
  sm: { fontSize: 16, iconSizeToken: 'sm' as const },
  md: { fontSize: 24, iconSizeToken: 'md' as const },
  lg: { fontSize: 32, iconSizeToken: 'lg' as const },
};

/** Without `fontWeight`: each weight is a font family of its own. */
function textOf(ramp: keyof typeof typography) {
  // The four properties are picked by name, so a property added to a ramp does not reach the
  // records until it is listed here.
  const { fontFamily, fontSize, letterSpacing, lineHeight } = typography[ramp];
  return { fontFamily, fontSize, letterSpacing, lineHeight };
}

const chipSize = (paddingVertical: number, label: RampName) => ({
  root: { rest: { borderRadius: 9999, gap: 8, paddingHorizontal: 12, paddingVertical } },
  rootText: { rest: textOf(label) },
  icon: { rest: icon.sm },
});

/**
 * The border of `brand` has the colour of its background, so it does not show but still takes up
 * the same space as the borders of the other chips.
 */
const chipColors = ({ background, foreground, line }: Colors) => ({
  brand: { backgroundColor: background.brand, borderColor: background.brand, color: foreground['on-color'] },
  'brand-secondary': {
    backgroundColor: background['brand-secondary'],
    borderColor: line['brand-secondary'],
    color: foreground['brand-secondary'],
  },
  primary: { backgroundColor: background.secondary, borderColor: line.muted, color: foreground.primary },
  secondary: { backgroundColor: background.primary, borderColor: line.muted, color: foreground.secondary },
});

type ChipColors = { backgroundColor: string; borderColor: string; color: string };

/**
 * Takes the look first and the colours second, so that the result of the first call can be handed
 * to `mapTable`, which passes it one row at a time.
 */
const chipParts =
  (boxShadow: string, borderWidth = 1) =>
  ({ backgroundColor, borderColor, color }: ChipColors) => {
    const root = { backgroundColor, borderColor, borderWidth };
    const textColors = { rest: { color }, pressed: { color } };
    // `pressed` differs from `rest` by the shadow alone, and the label and icon keep their colour.
    // Chips have no `disabled` record.
    return { root: { rest: root, pressed: { ...root, boxShadow } }, rootText: textColors, icon: textColors };
  };

/**
 * The three kinds of chip share their sizes and base colours. In `link`, `primary` follows the
 * spread and so replaces the entry made with the plain shadow. A toggle that is on has a border of
 * 2 points in the brand line colour, whatever its variant, because `borderColor` follows the
 * spread; when off it looks like a dismissible chip.
 */
function chips(colors: Colors) {
  const variants = chipColors(colors);
  const size = { md: chipSize(6, 'ui1'), sm: chipSize(4, 'ui3') };
  const off = chipParts(inset.md);
  const on = chipParts(inset.md, 2);
  const link = mapTable(variants, chipParts(inset.md));
  return {
    dismissible: { size, variant: mapTable(variants, off) },
    link: { size, variant: { ...link, primary: chipParts(inset['md-invert'])(variants.primary) } },
    toggle: {
      size,
      variant: mapTable(variants, (variant) => ({
        active: { on: on({ ...variant, borderColor: colors.line.brand }), off: off(variant) },
      })),
    },
  };
}

/**
 * The wrapper is split in two: padding and corners are the same in each state, while the border
 * grows from 1 to 2 points when pressed and so needs a record per state. Around the text line of
 * 24 points, the padding gives 8 + 24 + 8 = 40 points for `md` and 14 + 24 + 14 = 52 for `lg`,
 * without the border.
 */
const inputSize = (paddingVertical: number, gap: number) => ({
  inputWrapperStatic: { rest: { borderRadius: 4, gap, paddingHorizontal: 16, paddingVertical } },
  inputWrapperDynamic: {
    rest: { borderWidth: 1 },
    pressed: { borderWidth: 2 },
    invalid: { borderWidth: 1 },
    readonly: { borderWidth: 1 },
  },
  input: { rest: { ...textOf('ui2'), height: 24 } },
  inputPlaceholder: { rest: textOf('ui2') },
  label: { rest: textOf('label3') },
  labelRequired: { rest: textOf('label3') },
  helperText: { rest: textOf('caption1') },
  startIcon: { rest: icon.md },
  endIcon: { rest: icon.md },
  helperIcon: { rest: icon.sm },
});

function inputs({ background, foreground, line }: Colors) {
  // `invalid` falls back to the resting colour: `entered` stays muted when the input is invalid,
  // while `quiet` turns to the alert colour. Pressed and readonly repeat the resting colour.
  const inStates = (rest: string, invalid = rest) => ({
    rest: { color: rest },
    pressed: { color: rest },
    readonly: { color: rest },
    invalid: { color: invalid },
  });
  // The readonly records under `value` hold a background alone. Merged after this style, they
  // replace its background and leave its border colour in place.
  const wrapper = (borderColor: string) => ({ backgroundColor: background.primary, borderColor });
  const entered = inStates(foreground.muted);
  const quiet = inStates(foreground.muted, foreground.alert);
  return {
    size: { md: inputSize(8, 14), lg: inputSize(14, 12) },
    variant: {
      default: {
        inputWrapper: {
          rest: wrapper(line.tertiary),
          pressed: wrapper(line.brand),
          readonly: wrapper(line.tertiary),
          invalid: wrapper(line.alert),
        },
        input: entered,
        inputPlaceholder: entered,
        label: inStates(foreground.primary, foreground.alert),
        labelRequired: inStates(foreground.alert),
        helperText: quiet,
        startIcon: quiet,
        endIcon: quiet,
        helperIcon: quiet,
        // Only what differs from the records above.
        value: {
          empty: { inputWrapper: { readonly: { backgroundColor: background.secondary } } },
          filled: { inputWrapper: { readonly: { backgroundColor: background.secondary } } },
        },
      },
    },
  };
}

/**
 * These keys are also the ramps that `linkParts` accepts, so a new link style needs an entry here
 * first.
 */
const linkIcons = {
  body1: icon.md,
  caption1: icon.sm,
  caption2: icon.sm,
  display1: icon.lg,
  display2: icon.lg,
  display3: icon.lg,
  headline1: icon.md,
};

function linkParts(ramp: keyof typeof linkIcons) {
  const text = textOf(ramp);
  // Spread after the icon's measures, this gives the icon the line height of the link's text. In
  // states other than `rest` the icon record has nothing else, so its size has to come from the
  // `rest` record.
  const line = { lineHeight: text.lineHeight };
  return {
    root: { rest: text, pressed: text, disabled: text, invalid: text, readonly: text },
    icon: {
      rest: { ...linkIcons[ramp], ...line },
      pressed: line,
      disabled: line,
      invalid: line,
      readonly: line,
    },
  };
}

const links = {
  textStyle: {
    body1: linkParts('body1'),
    caption1: linkParts('caption1'),
    caption2: linkParts('caption2'),
    display1: linkParts('display1'),
    display2: linkParts('display2'),
    display3: linkParts('display3'),
    headline1: linkParts('headline1'),
  },
};

export const fields = (colors: Colors) => ({ chip: chips(colors), input: inputs(colors), link: links });
