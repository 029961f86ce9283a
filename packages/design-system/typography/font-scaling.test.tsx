/*
 * Exercises font scaling on two levels. The functions that compute a scale or a limit are called
 * directly with tables of inputs, and since the API level is a parameter, Android's curve is
 * tested without a device. The hooks and providers are rendered instead, to see what a subtree
 * reads from the context that surrounds it.
 */
import { renderHook } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { use } from 'react';
import {
  controlFontScale,
  type FontScalingConfig,
  FontScalingContext,
  LorixFontScalingProvider,
  type Multiplier,
  ResolvedControlFontScalingProvider,
  resolveMaxFontSizeMultiplier,
  useComponentFontScale,
  useFontScale,
} from './font-scaling';
import { cappedTextStyle, isLargeTextLayout } from './large-text';

// A scale of 0.85 gives 1 because controls never shrink. Limits of null, 0 and 0.5 cap nothing,
// since only a limit of at least 1 counts. A base size of 0 or 'auto' cannot be put on the curve,
// so the plain scale applies.
it.each([
  // scale, API level, limit, base size, expected
  [0.85, undefined, undefined, undefined, 1],
  [1.3, undefined, 2, undefined, 1.3],
  [2.4, undefined, 2, undefined, 2],
  [2.4, undefined, undefined, undefined, 2.4],
  [2.4, undefined, null, undefined, 2.4],
  [2.4, undefined, 0, undefined, 2.4],
  [2.4, undefined, 0.5, undefined, 2.4],
  [1.5, 33, undefined, 24, 1.5],
  [1.5, 34, undefined, 0, 1.5],
  [1.5, 34, undefined, 'auto', 1.5],
  // From Android 14 on, text of 24 points grows to 28 instead of 36, and small text as before.
  [1.5, 34, undefined, 24, 28 / 24],
  [1.5, 34, undefined, 6, 1.5],
  [1.4, 34, undefined, 20, 24.8 / 20],
  [2.4, 34, undefined, 24, 2.4],
])(
  'scales a control at text scale %s, API level %s, limit %s and size %s by %s',
  (scale, level, limit, size, expected) => {
    // Compares approximately, because the curved scale is the quotient of two sizes.
    expect(controlFontScale(scale, level, limit, size)).toBeCloseTo(expected);
  },
);

// The columns are the title, the explicit prop, the context, the variant and the expected limit.
// The title3 ramp allows 2.2 by itself, but the supported maximum cuts it to 2.
it.each<
  [
    string,
    Multiplier | undefined,
    FontScalingConfig | undefined,
    'control' | 'title3/emphasized' | undefined,
    number | undefined,
  ]
>([
  ['the explicit value', 1, { default: 1.5 }, 'title3/emphasized', 1],
  ['nothing for an explicit null', null, { enabled: false }, 'control', 0],
  ['the default of the context', undefined, { default: 1.5, control: 1.2 }, 'title3/emphasized', 1.5],
  ['the control cap of the context', undefined, { default: 1.5, control: 1.2 }, 'control', 1.2],
  ["the ramp's own limit", undefined, undefined, 'title3/emphasized', 2],
  ['nothing for text without a ramp', undefined, undefined, undefined, undefined],
  ['no growth where scaling is off', undefined, { enabled: false }, 'title3/emphasized', 1],
  ['no growth of control labels and glyphs either', undefined, { enabled: false }, 'control', 1],
])('limits text by %s', (_, explicit, config, variant, expected) => {
  // `toBe` keeps 0, which lifts the cap, apart from undefined, which leaves the platform's
  // default.
  expect(resolveMaxFontSizeMultiplier(explicit, config, variant)).toBe(expected);
});

// A cap of 0 is passed on as null, which the children resolve to 0 again. In the last case the new
// config has no `enabled` key, so the explicit cap turns scaling back on for the children.
it.each<[string, FontScalingConfig | undefined, { maxFontSizeMultiplier?: Multiplier }, FontScalingConfig]>([
  [
    'its limit',
    undefined,
    { maxFontSizeMultiplier: 0 },
    { default: null, control: null, disableDynamicTypeRamp: true },
  ],
  ['that scaling is off', { enabled: false }, {}, { enabled: false }],
  [
    'its own limit where scaling is off',
    { enabled: false },
    { maxFontSizeMultiplier: 1.5 },
    { default: 1.5, control: 1.5, disableDynamicTypeRamp: true },
  ],
])('a control passes to its children %s', (_, outer, props, expected) => {
  // The outer context has to enclose the provider, which reads it before replacing it for the
  // children.
  const wrapper = ({ children }: PropsWithChildren) => (
    <FontScalingContext value={outer}>
      <ResolvedControlFontScalingProvider {...props}>{children}</ResolvedControlFontScalingProvider>
    </FontScalingContext>
  );
  expect(renderHook(() => use(FontScalingContext), { wrapper }).result.current).toEqual(expected);
});

it('scales only a control with an explicit cap where scaling is off', () => {
  // Has to be in place before the render, when the hooks read the font scale.
  vi.stubGlobal('phoneSetup', { fontScale: 1.5 });
  const wrapper = ({ children }: PropsWithChildren) => (
    <LorixFontScalingProvider config={{ enabled: false }}>{children}</LorixFontScalingProvider>
  );
  const useScales = () => [useFontScale(2), useComponentFontScale(), useComponentFontScale(2)];
  // `useFontScale` stays at 1 despite its cap of 2. Only `useComponentFontScale` with an explicit
  // cap ignores the context, giving min(1.5, 2) = 1.5.
  expect(renderHook(useScales, { wrapper }).result.current).toEqual([1, 1, 1.5]);
  vi.unstubAllGlobals();
});

it('detects large text layouts, and caps scaled text styles', () => {
  // An accessibility category is enough by itself, even at scale 1.
  expect(isLargeTextLayout('accessibilityMedium', 1)).toBe(true);
  // The threshold of 1.6 is inclusive.
  expect([1.59, 1.6].map((scale) => isLargeTextLayout('large', scale))).toEqual([false, true]);
  expect(cappedTextStyle(1.5, 'label2')).toEqual({ fontSize: 24, lineHeight: 30 });
  // The scale of 3 is cut to the default cap of 2.
  expect(cappedTextStyle(3, 'label2')).toEqual({ fontSize: 32, lineHeight: 40 });
  // Unlike `controlFontScale`, this has no lower bound of 1, so text shrinks below its base size.
  expect(cappedTextStyle(0.85, 'label3')).toEqual({ fontSize: 12, lineHeight: 15 });
});
