/*
 * Builds the records for check boxes, radios and switches. `checkboxColors` describes each variant
 * and value by a box, an icon and a label, and `inStates` spreads these over rest, pressed and
 * disabled. Radios reuse that table under other part names, so a change to a checked or unchecked
 * colour reaches both components. Sizes hold measures that do not depend on the theme. Switches
 * have a small table of their own, in which on and off differ by the track.
 */
import type { Colors } from '../colors';
import { mapTable } from '../component-records';
import { fontStack } from '../font-stack';
import { boxShadow } from '../shadows';
import { PRESSED_ALERT, PRESSED_BRAND } from './buttons';

const { inset } = boxShadow;

/** At rest, pressed, disabled; one value stands for all three. */
type InStates<Value> = Value | [rest: Value, pressed: Value, disabled: Value];
type BoxStyle = { backgroundColor: string; borderColor: string; boxShadow?: string };
/**
 * `icon` and `label` are bare colours that the parts functions turn into styles. This lets a radio
 * paint `icon` as a background where a check box uses it as a text colour.
 */
type ValueColors = { box: InStates<BoxStyle>; icon: InStates<string>; label: InStates<string> };

/**
 * The border colour is transparent, but the width of 1 from the size record still applies. A box
 * therefore keeps its inner space when a state switches it between outlined and filled. Without a
 * shadow the key is left out.
 */
const filled = (backgroundColor: string, boxShadow?: string): BoxStyle => ({
  backgroundColor,
  borderColor: 'transparent',
  ...(boxShadow && { boxShadow }),
});

const outlined = (borderColor: string, backgroundColor: string): BoxStyle => ({
  backgroundColor,
  borderColor,
});

/**
 * An array is read as rest, pressed and disabled, in that order, and a single value is used for
 * all three. So a `Value` must not be an array itself. `[soft, softPressed, soft]` changes the
 * pressed style alone, while a lone `onColor` gives three equal styles.
 */
function inStates<Value, Style>(value: InStates<Value>, style: (value: Value) => Style) {
  const [rest, pressed, disabled] = Array.isArray(value) ? value : [value, value, value];
  return { rest: style(rest), pressed: style(pressed), disabled: style(disabled) };
}

const inColor = (color: string) => ({ color });

/**
 * The keys are part names in the final path, as in
 * `checkbox/variant/alert/value/checked/checkboxIcon/pressed`. The box needs no conversion, since
 * it is already a style.
 */
const checkboxParts = ({ box, icon, label }: ValueColors) => ({
  checkbox: inStates(box, (style) => style),
  checkboxIcon: inStates(icon, inColor),
  rootText: inStates(label, inColor),
});

/**
 * `pressedBrand` and `alertBox` take their pressed colours from the buttons, where they are fixed;
 * the other colours come from the theme passed in.
 */
function checkboxColors({ background, foreground, line, spectrum }: Colors) {
  const onColor = foreground['on-color'];
  const empty = outlined(line.tertiary, background.secondary);
  const emptyAlert = outlined(line.alert, background.secondary);
  const brand = filled(background.brand);
  const pressedBrand = filled(PRESSED_BRAND, inset['2xl-invert']);
  const soft = filled(background['brand-secondary']);
  const softPressed = filled(spectrum['purple-3']);
  const alert = filled(background.alert);
  const softAlert = filled(background['alert-secondary']);
  // Without the annotation this would be inferred as an array of any length, which does not fit
  // the tuple in `InStates`.
  const alertBox: InStates<BoxStyle> = [alert, filled(PRESSED_ALERT), alert];
  const checkedAlert: ValueColors = { box: alertBox, icon: onColor, label: foreground.alert };

  // `satisfies` checks each entry but keeps the variant names as literal keys, from which the
  // typed paths are built. In each variant an unchecked box is outlined at rest and filled while
  // pressed.
  return {
    primary: {
      checked: {
        box: [brand, pressedBrand, filled(background.brand, inset['2xl-invert'])],
        icon: onColor,
        label: foreground.primary,
      },
      indeterminate: { box: [brand, pressedBrand, brand], icon: onColor, label: foreground.primary },
      unchecked: {
        box: [empty, filled(background.brand, inset['2xl-invert']), empty],
        icon: [foreground.primary, foreground.brand, foreground.primary],
        label: foreground.primary,
      },
    },
    secondary: {
      checked: { box: [soft, softPressed, soft], icon: foreground.brand, label: foreground.secondary },
      indeterminate: {
        box: [soft, softPressed, soft],
        icon: [foreground.brand, foreground.brand, onColor],
        label: foreground.primary,
      },
      unchecked: {
        box: [empty, filled(background.brand, inset['xl-invert']), empty],
        icon: [foreground.primary, foreground.brand, foreground.primary],
        label: foreground.primary,
      },
    },
    alert: {
      checked: checkedAlert,
      indeterminate: checkedAlert,
      unchecked: {
        box: [emptyAlert, filled(background.alert, inset['xl-invert']), emptyAlert],
        icon: foreground.alert,
        label: [foreground.alert, foreground.alert, foreground.primary],
      },
    },
    'alert-secondary': {
      checked: {
        box: [softAlert, softAlert, alert],
        icon: [foreground.alert, foreground.alert, onColor],
        label: foreground.alert,
      },
      indeterminate: { box: softAlert, icon: foreground.alert, label: foreground.alert },
      unchecked: {
        box: [emptyAlert, filled(background.alert, inset['xl-invert']), emptyAlert],
        icon: [foreground.primary, foreground.alert, foreground.primary],
        label: foreground.alert,
      },
    },
  } satisfies Record<string, Record<'checked' | 'indeterminate' | 'unchecked', ValueColors>>;
}

const labelText = {
  fontFamily: fontStack('ZarvoProductSans'),
  fontSize: 14,
  lineHeight: 15.4,
  letterSpacing: 0,
};

/**
 * The corners are 8 points at both sizes, which leaves a straight edge of 20 - 16 = 4 points on
 * the larger box and 18 - 16 = 2 on the smaller one.
 */
const checkboxSize = (side: number) => ({
  root: { rest: { gap: 10 } },
  checkbox: { rest: { width: side, height: side, borderRadius: 8, borderWidth: 1 } },
  rootText: { rest: labelText },
});

/**
 * The dot is 8 points wide at both sizes, so when centred it has (20 - 8) / 2 = 6 points around it
 * in the larger radio and 5 in the smaller one, border included.
 */
const radioSize = (side: number) => ({
  root: { rest: { gap: 10 } },
  radio: { rest: { width: side, height: side, borderRadius: 9999, borderWidth: 1 } },
  radioCircle: { rest: { width: 8, height: 8, borderRadius: 9999 } },
  rootText: { rest: labelText },
});

/** A radio looks like a check box with a round dot for its mark. */
const radioParts = ({ box, icon, label }: ValueColors) => ({
  radio: inStates(box, (style) => style),
  radioCircle: inStates(icon, (backgroundColor) => ({ backgroundColor })),
  rootText: inStates(label, inColor),
});

/**
 * There is only a `rest` record for each part, so a path that ends in `pressed` or `disabled`
 * finds nothing here and `componentStyle` skips it.
 */
const switchParts = ({ foreground }: Colors, track: string) => ({
  switch: { rest: { backgroundColor: track } },
  handle: { rest: { backgroundColor: foreground['always/white'] } },
  handleIcon: { rest: { color: foreground['always/black'] } },
  rootText: { rest: { color: foreground.primary } },
});

/**
 * The variants are computed once and mapped twice. Radios unpack `checked` and `unchecked` alone,
 * so no path exists for an indeterminate radio. In the switch, a track of 52 by 32 with padding 4
 * leaves 44 by 24: the handle of 24 fills the height and has 44 - 24 = 20 points to travel.
 */
export function choices(colors: Colors) {
  const variants = checkboxColors(colors);
  return {
    checkbox: {
      size: { md: checkboxSize(20), sm: checkboxSize(18) },
      variant: mapTable(variants, (values) => ({ value: mapTable(values, checkboxParts) })),
    },
    radio: {
      size: { md: radioSize(20), sm: radioSize(18) },
      variant: mapTable(variants, ({ checked, unchecked }) => ({
        value: mapTable({ checked, unchecked }, radioParts),
      })),
    },
    switch: {
      size: {
        md: {
          root: { rest: { gap: 12 } },
          switch: { rest: { width: 52, height: 32, padding: 4 } },
          handle: { rest: { width: 24, height: 24 } },
          handleIcon: { rest: { fontSize: 16, iconSizeToken: 'sm' as const } },
          rootText: {
            rest: {
              fontFamily: fontStack('ZarvoProductSans'),
              fontSize: 16,
              lineHeight: 20,
              letterSpacing: 0,
            },
          },
        },
      },
      variant: {
        default: {
          active: {
            on: switchParts(colors, colors.background.brand),
            off: switchParts(colors, colors.line.tertiary),
          },
        },
      },
    },
  };
}
