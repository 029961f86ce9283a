/*
 * Guards the finished theme tokens and their helpers against bad values. The legibility tests pair
 * text colours with the backgrounds they can appear on and compute each pair's contrast; the
 * others check the Android shadow removal, the icon sizes and the opacity helper. The theme checks
 * read the dark theme only.
 */
import { disableAndroidAnimatedButtonShadows } from './button-shadows.android';
import type { ComponentStyle } from './component-records';
import { themes } from './themes';
import { withAlpha } from './with-alpha';

const { background, foreground } = themes.dark.colors;
const records: Record<string, ComponentStyle> = themes.dark.components;

/**
 * Relative luminance as WCAG defines it, from 0 for black to 1 for white. It reads the first three
 * whole numbers of the string, so it needs an rgb colour: a word such as transparent has no digits
 * and would throw.
 */
function luminance(color: string): number {
  const [red, green, blue] = color.match(/\d+/g)!.map((part) => {
    const share = Number(part) / 255;
    return share <= 0.04045 ? share / 12.92 : ((share + 0.055) / 1.055) ** 2.4;
  }) as [number, number, number];
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue;
}

/**
 * Sorting makes the argument order irrelevant. The ratio runs from 1 for equal colours to 21 for
 * black and white, which is 1.05 / 0.05.
 */
function contrast(one: string, other: string): number {
  const [dark, light] = [luminance(one), luminance(other)].toSorted((a, b) => a - b) as [number, number];
  return (light + 0.05) / (dark + 0.05);
}

const surfaces = [
  'primary',
  'secondary',
  'elevation-0',
  'elevation-1',
  'elevation-2',
  'elevation-3',
  'elevation-4',
  'elevation-5',
] as const;

/** Foreground and background roles that are only used as a pair. */
const coloredBackgrounds = [
  ['on-color', 'brand'],
  ['on-color', 'alert'],
  ['brand-secondary', 'brand-secondary'],
  ['alert-secondary', 'alert-secondary'],
  ['info-secondary', 'info-secondary'],
  ['positive-secondary', 'positive-secondary'],
  ['warning-secondary', 'warning-secondary'],
] as const;

/** Each component's text colour with its own background, or with every surface if that is transparent. */
const componentTexts = Object.entries(records).flatMap(([key, { color }]) => {
  // Links a text record to the fill of the same variant and state:
  // button/variant/brand/rootText/pressed looks up button/variant/brand/root/pressed. Records
  // without a text colour or a matching fill give no pairs.
  const match = /^((?:button|badge|tab)\/variant\/.*)\/(?:rootText|text)\/(rest|pressed)$/.exec(key);
  const fill = match && records[`${match[1]}/root/${match[2]}`]?.backgroundColor;
  if (!color || !fill) return [];
  const backgrounds = fill === 'transparent' ? surfaces.map((name) => background[name]) : [fill];
  return backgrounds.map((on) => ({ text: key, color, on }));
});

describe('the dark theme is legible', () => {
  const roles = Object.entries(foreground).filter(([role]) => !role.startsWith('always/'));
  const onSurfaces = roles.flatMap(([text, color]) =>
    surfaces.map((name) => ({ text, color, on: background[name] })),
  );
  const onColors = coloredBackgrounds.map(([text, role]) => ({
    text,
    color: foreground[text],
    on: background[role],
  }));

  it.each([
    ['text on surfaces', onSurfaces],
    ['text on coloured backgrounds', onColors],
    ['text of components', componentTexts],
  ])('%s', (_, pairs) => {
    // An empty list would pass the next check without testing anything, for example if the record
    // keys were renamed and the pattern stopped matching.
    expect(pairs.length).toBeGreaterThan(0);
    // Comparing the failing pairs with an empty list makes the failure message name each text,
    // colour and background. 4.5 is the WCAG AA minimum for text of normal size.
    expect(pairs.filter(({ color, on }) => contrast(color, on) < 4.5)).toEqual([]);
  });
});

it('removes the inset shadow of pressed buttons on Android', () => {
  const pressed = 'button/variant/brand/root/pressed';
  const { boxShadow, ...rest } = themes.dark.components[pressed];
  // Proves that the record has an inset shadow to lose; otherwise the next check could pass with
  // nothing removed.
  expect(boxShadow).toContain('inset');
  expect(disableAndroidAnimatedButtonShadows(themes.dark.components)[pressed]).toEqual(rest);
});

it('matches the fontSize of every icon record to its iconSizeToken', () => {
  const icons = Object.values(records).filter((record) => record.iconSizeToken);
  expect(
    icons.filter(({ iconSizeToken, fontSize }) => themes.dark.iconSize[iconSizeToken!] !== fontSize),
  ).toEqual([]);
});

// The bounds 0 and 1 are valid. NaN fails both range comparisons, and a numeric string is rejected
// by its type.
it.each([
  ['rgb(0, 0, 0)', 0.1, 'rgba(0, 0, 0, 0.1)'],
  ['rgb(0, 0, 0)', 0, 'rgba(0, 0, 0, 0)'],
  ['rgb(0, 0, 0)', 1, 'rgba(0, 0, 0, 1)'],
  ['rgb(0, 0, 0)', 1.5, 'rgb(0, 0, 0)'],
  ['rgb(0, 0, 0)', Number.NaN, 'rgb(0, 0, 0)'],
  ['rgb(0, 0, 0)', '0.5', 'rgb(0, 0, 0)'],
  ['#ffffff', 0.5, '#ffffff'],
  ['rgba(0, 0, 0, 0.1)', 0.5, 'rgba(0, 0, 0, 0.1)'],
])('withAlpha(%s, %s) is %s', (color, alpha, expected) => {
  expect(withAlpha(color, alpha)).toBe(expected);
});
