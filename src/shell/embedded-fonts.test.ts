import { font, typography } from '@design-system/theme/typography';
import { embeddedFonts } from '../../config/embedded-fonts';

vi.mock('@design-system/theme/font-stack', () => import('@design-system/theme/font-stack.android'));
it('puts every font of the theme into the phone, which would draw another one without a word', () => {
  const families = [...Object.values(font), ...Object.values(typography).map(({ fontFamily }) => fontFamily)];
  expect(families.filter((family) => !(family in embeddedFonts))).toEqual([]);
});
