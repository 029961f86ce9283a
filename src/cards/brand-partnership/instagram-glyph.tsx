import { Box, SvgDocument } from '@packages/design-system';

type InstagramGlyphProps = {
  /** In points. Button passes its icons a size token instead, which gives the default. */
  size?: unknown;
  color?: string;
};

export function InstagramGlyph({ size, color = '#000000' }: InstagramGlyphProps) {
  const document = `<svg xmlns="http://www.w3.org/2000/svg" fill="none"><path fill="${color}" fill-rule="evenodd" d="${outline}"/></svg>`;
  return (
    <Box testID="instagram-glyph">
      <SvgDocument document={document} designSize={16} size={typeof size === 'number' ? size : 16} />
    </Box>
  );
}

/** A camera: its body, the ring of its lens and its flash. */
const outline = [
  'M5 1h6a4 4 0 0 1 4 4v6a4 4 0 0 1-4 4H5a4 4 0 0 1-4-4V5a4 4 0 0 1 4-4z',
  'M5 2.400A2.600 2.600 0 0 0 2.400 5v6A2.600 2.600 0 0 0 5 13.600h6a2.600 2.600 0 0 0 2.600-2.600V5A2.600 2.600 0 0 0 11 2.400z',
  'M8 4.400a3.600 3.600 0 1 1 0 7.200a3.600 3.600 0 0 1 0-7.200z',
  'M8 5.750a2.250 2.250 0 1 0 0 4.500a2.250 2.250 0 0 0 0-4.500z',
  'M11.750 3.350a.9.9 0 1 1 0 1.800a.9.9 0 0 1 0-1.800z',
].join('');
