/*
 * Turns token names such as `brand` or `4` into React Native style values for one theme.
 * `splitProps` sorts a component's props into token props, pass-through props and raw sizes;
 * `foundationStyle` looks up the token part, `shadowStyle` does the same for shadows, and
 * `withoutEmpty` trims raw values. The name tables drive the types as well as the runtime lookups,
 * so a prop added to a table is typed, split and resolved without further code.
 */
import type { TextStyle, ViewStyle } from 'react-native';
import type { ThemeTokens } from '../theme/themes';

/** The theme groups in which token names are looked up. */
const groups = {
  background: (theme: ThemeTokens) => theme.colors.background,
  foreground: (theme: ThemeTokens) => theme.colors.foreground,
  line: (theme: ThemeTokens) => theme.colors.line,
  radius: (theme: ThemeTokens) => theme.borderRadius,
  width: (theme: ThemeTokens) => theme.borderWidth,
  space: (theme: ThemeTokens) => theme.spacing,
};

/**
 * Each token prop with its theme group and the style properties it sets. Shorthands come first: in CSS the later
 * declaration wins.
 */
const tokenProps = {
  backgroundColor: ['background', 'backgroundColor'],
  color: ['foreground', 'color'],
  borderColor: ['line', 'borderColor'],
  borderStartColor: ['line', 'borderStartColor'],
  borderEndColor: ['line', 'borderEndColor'],
  borderTopColor: ['line', 'borderTopColor'],
  borderBottomColor: ['line', 'borderBottomColor'],
  borderRadius: ['radius', 'borderRadius'],
  borderTopStartRadius: ['radius', 'borderTopStartRadius'],
  borderTopEndRadius: ['radius', 'borderTopEndRadius'],
  borderBottomStartRadius: ['radius', 'borderBottomStartRadius'],
  borderBottomEndRadius: ['radius', 'borderBottomEndRadius'],
  borderWidth: ['width', 'borderWidth'],
  borderVerticalWidth: ['width', 'borderTopWidth', 'borderBottomWidth'],
  borderHorizontalWidth: ['width', 'borderStartWidth', 'borderEndWidth'],
  borderStartWidth: ['width', 'borderStartWidth'],
  borderEndWidth: ['width', 'borderEndWidth'],
  borderTopWidth: ['width', 'borderTopWidth'],
  borderBottomWidth: ['width', 'borderBottomWidth'],
  spacing: ['space', 'padding'],
  spacingHorizontal: ['space', 'paddingHorizontal'],
  spacingVertical: ['space', 'paddingVertical'],
  spacingTop: ['space', 'paddingTop'],
  spacingBottom: ['space', 'paddingBottom'],
  spacingStart: ['space', 'paddingStart'],
  spacingEnd: ['space', 'paddingEnd'],
  offset: ['space', 'margin'],
  offsetHorizontal: ['space', 'marginHorizontal'],
  offsetVertical: ['space', 'marginVertical'],
  offsetTop: ['space', 'marginTop'],
  offsetBottom: ['space', 'marginBottom'],
  offsetStart: ['space', 'marginStart'],
  offsetEnd: ['space', 'marginEnd'],
  columnGap: ['space', 'columnGap'],
  rowGap: ['space', 'rowGap'],
} as const satisfies Record<string, [keyof typeof groups, ...(keyof TextStyle)[]]>;

/** Props that take a ramp name and resolve to that ramp's field of the same name. */
const rampProps = ['fontFamily', 'fontSize', 'lineHeight', 'letterSpacing'] as const;

/**
 * Copied into the style unchanged, so the values must already be ones that React Native accepts.
 */
const plainProps = [
  'alignContent',
  'alignItems',
  'alignSelf',
  'flexDirection',
  'flexWrap',
  'justifyContent',
  'display',
  'overflow',
  'fontWeight',
  'textAlign',
  'textTransform',
] as const;

/**
 * Passed as strings, such as `flex="1"`, and converted by `foundationStyle`.
 */
const numericProps = ['flex', 'flexGrow', 'flexShrink'] as const;

/**
 * These bypass the theme. `splitProps` returns them apart so that each component decides how to
 * treat a size of 0.
 */
const sizeProps = ['width', 'height', 'minWidth', 'maxWidth', 'minHeight', 'maxHeight'] as const;

export type SizeProps = Pick<ViewStyle, (typeof sizeProps)[number]>;

type TokenProp = keyof typeof tokenProps;
type RampProp = (typeof rampProps)[number];
type PlainProp = (typeof plainProps)[number];
type NumericProp = (typeof numericProps)[number];

/**
 * Goes from a prop to its theme group and takes that group's keys: `spacingTop` leads to `space`,
 * and so to the keys of `theme.spacing`.
 */
type TokenOf<Prop extends TokenProp> = keyof ReturnType<(typeof groups)[(typeof tokenProps)[Prop][0]]>;

export type FoundationProps = { [Prop in TokenProp]?: TokenOf<Prop> } & {
  [Prop in RampProp]?: keyof ThemeTokens['typography'];
} & { [Prop in NumericProp]?: `${number}` } & Pick<TextStyle, Exclude<PlainProp, 'overflow'>> & {
    overflow?: 'visible' | 'hidden';
  };

/**
 * Takes what follows the group name in the tuples, so `borderVerticalWidth` contributes
 * `borderTopWidth` and `borderBottomWidth`, not its own name.
 */
type StyleName = (typeof tokenProps)[TokenProp] extends readonly [unknown, ...infer Names]
  ? Names[number]
  : never;
type FoundationStyle = Pick<TextStyle, StyleName | RampProp | NumericProp> & Pick<FoundationProps, PlainProp>;

/**
 * Built once and typed as plain strings, so `splitProps` can test an arbitrary prop name without
 * searching the arrays.
 */
const foundationProps = new Set<string>([
  ...Object.keys(tokenProps),
  ...rampProps,
  ...plainProps,
  ...numericProps,
]);
const sizePropNames = new Set<string>(sizeProps);

// Hot path: every `Box` and `Text` render calls the functions below, so they keep allocations low.

/** Splits props into token props, those that pass through to the native view, and raw sizes. */
export function splitProps<Props extends FoundationProps>(props: Props) {
  const tokens: Record<string, unknown> = {};
  const others: Record<string, unknown> = {};
  const sizes: Record<string, unknown> = {};
  for (const name in props) {
    // The first match decides: `flex` goes to the tokens, `width` to the sizes and `testID` to the
    // others. Undefined values are copied too; later steps drop them.
    const group = foundationProps.has(name) ? tokens : sizePropNames.has(name) ? sizes : others;
    group[name] = props[name];
  }
  return [
    tokens as FoundationProps,
    others as Omit<Props, keyof FoundationProps | keyof SizeProps>,
    sizes as SizeProps,
  ] as const;
}

/**
 * Flattened once at load, which spares each render an `Object.entries` call. The order of
 * `tokenProps` is kept, and `foundationStyle` depends on it.
 */
const tokenStyles = Object.entries(tokenProps).map(([prop, [group, ...styleNames]]) => ({
  prop: prop as TokenProp,
  tokensOf: groups[group],
  styleNames,
}));

/** Resolves token props to a style. Missing props and unknown tokens are skipped. */
export function foundationStyle(theme: ThemeTokens, props: FoundationProps): FoundationStyle {
  const style: Record<string, unknown> = {};
  const set = (name: string, value: unknown) => {
    // Only null and undefined are skipped. A token that resolves to 0 must reach the style, or it
    // could not switch off a wider setting.
    if (value !== undefined && value !== null) style[name] = value;
  };
  for (const name of plainProps) set(name, props[name]);
  // The string '0' is truthy, so `flexShrink="0"` is kept and becomes the number 0.
  for (const name of numericProps) if (props[name]) set(name, Number(props[name]));
  for (const name of rampProps) {
    const ramp = props[name];
    // Each ramp prop may name a different ramp. An unknown name gives undefined, which `set`
    // drops.
    if (ramp) set(name, theme.typography[ramp]?.[name]);
  }
  // Follows the table's order, not the caller's: with `spacingTop="1" spacing="4"`, `padding` is
  // still written before `paddingTop`. Likewise `borderTopWidth` overwrites the value that
  // `borderVerticalWidth` has just written.
  for (const { prop, tokensOf, styleNames } of tokenStyles) {
    const token = props[prop];
    if (!token) continue;
    const tokens: Record<string, unknown> = tokensOf(theme);
    // Own keys only, because a name such as `constructor` would otherwise find a function
    // inherited from `Object`.
    if (Object.hasOwn(tokens, token)) for (const name of styleNames) set(name, tokens[token]);
  }
  return style;
}

/** Drops falsy values, including a size of 0. */
export function withoutEmpty<Style extends object>(style: Style): Partial<Style> {
  const given: Partial<Style> = {};
  for (const name in style) if (style[name]) given[name] = style[name];
  return given;
}

/** Joins a drop shadow token and an inset shadow token into one `boxShadow`. */
export function shadowStyle(
  { boxShadow }: ThemeTokens,
  drop: string | undefined,
  inset: string | undefined,
): { boxShadow?: string } {
  const shadowOf = (group: Record<string, string>, name: string | undefined) =>
    name !== undefined && Object.hasOwn(group, name) ? group[name] : undefined;
  // The drop shadow comes first. Filtering before the join avoids a stray comma, and with no
  // shadow the key is left out altogether, so spreading the result overwrites nothing.
  const shadows = [shadowOf(boxShadow.drop, drop), shadowOf(boxShadow.inset, inset)].filter(Boolean);
  return shadows.length > 0 ? { boxShadow: shadows.join(', ') } : {};
}
