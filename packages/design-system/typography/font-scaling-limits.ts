import type { RampName } from '../theme/typography';

export const MAX_SUPPORTED_FONT_SCALE = 2;
export const DEFAULT_CONTROL_MAX_FONT_SIZE_MULTIPLIER = 2;
/** The cap for code that applies the font scale itself instead of through `Text`. */
export const DEFAULT_MAX_FONT_SCALE = 2;

/** Each ramp's maximum font size multiplier; larger ramps grow less. Null means no limit of its own. */
export const TYPE_SCALE_CURVE: Record<RampName, number | null> = {
  display1: 1.5,
  display2: 1.6,
  display3: 1.75,
  title1: 1.8,
  title2: 2,
  title3: 2.2,
  title4: 2.4,
  headline1: 2.5,
  ui1: 2.2,
  ui2: 2.4,
  body1: null,
  label1: null,
  label2: null,
  label3: null,
  label4: null,
  caption1: null,
  caption2: null,
  legal1: null,
  ui3: null,
  ui4: null,
  ui5: null,
  ui6: null,
};

export const DEFAULT_MAX_FONT_SIZE_MULTIPLIERS = Object.freeze(
  Object.fromEntries(
    Object.entries(TYPE_SCALE_CURVE).map(([ramp, limit]) => [
      ramp,
      Math.min(limit ?? MAX_SUPPORTED_FONT_SCALE, MAX_SUPPORTED_FONT_SCALE),
    ]),
  ) as Record<RampName, number>,
);

/** The `dynamicTypeRamp` of each ramp. Only iOS uses it. */
export const DEFAULT_DYNAMIC_TYPE_RAMPS = {
  display1: 'largeTitle',
  display2: 'largeTitle',
  display3: 'largeTitle',
  title1: 'title1',
  title2: 'title2',
  title3: 'title3',
  title4: 'title3',
  headline1: 'headline',
  ui1: 'title3',
  ui2: 'title3',
  body1: 'body',
  label1: 'callout',
  label2: 'subheadline',
  label3: 'footnote',
  label4: 'caption1',
  caption1: 'caption1',
  caption2: 'caption2',
  legal1: 'caption2',
  ui3: 'callout',
  ui4: 'subheadline',
  ui5: 'footnote',
  ui6: 'caption2',
} as const satisfies Record<RampName, string>;
