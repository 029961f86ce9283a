/*
 * Compares the theme's typography with the list of embedded fonts, using the Android variants of
 * the font stack and the weight fallback.
 */
import { fallbackWeight } from '@packages/design-system/theme/fallback-weight.android';
import { font, typography } from '@packages/design-system/theme/typography';
import { embeddedFonts } from '../../config/embedded-fonts';

// Without this swap the theme would be built from the default font stack, not the Android one.
vi.mock(
  '@packages/design-system/theme/font-stack',
  () => import('@packages/design-system/theme/font-stack.android'),
);
it('embeds every font of the theme, since Android silently substitutes a missing one', () => {
  const families = [...Object.values(font), ...Object.values(typography).map(({ fontFamily }) => fontFamily)];
  expect(families.filter((family) => !(family in embeddedFonts))).toEqual([]);
});

it('asks for the weight of the embedded font, since Android artificially emboldens one that is lighter', () => {
  // Pairing the weight with its family makes a failed comparison name the font at fault.
  for (const { fontFamily, fontWeight } of Object.values(typography))
    expect([fontFamily, fallbackWeight(fontWeight)]).toEqual([fontFamily, embeddedFonts[fontFamily]![1]]);
});
