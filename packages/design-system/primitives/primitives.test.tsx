/*
 * Renders the primitives into a DOM and checks the computed styles that come out, which covers
 * token lookup, precedence between props and the platform components together. Most cases are
 * table rows of a title, props and the expected properties, passed through `renderedStyle`. The
 * theme is shared module state, so it is reset to light before each test; the expected colours are
 * literal values of that theme.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import type { ReactElement, ReactNode } from 'react';
import { boxShadow } from '../theme/shadows';
import { AppliedTheme, themeRuntime } from '../theme/theme-runtime';
import { Box } from './box';
import { Image } from './image';
import { Pressable } from './pressable';
import { HStack, VStack } from './stacks';
import { Text, type TextProps } from './text';

/**
 * Wrapped in `act` so that re-renders caused by the theme change are finished before a test goes
 * on.
 */
const changeTheme = (name: 'light' | 'dark') => act(() => themeRuntime.setTheme(name));
const styleOf = (element: Element) => getComputedStyle(element);

/** Renders an element and returns its computed style. */
function renderedStyle(element: ReactElement) {
  const { container } = render(element, { wrapper: AppliedTheme });
  // Reads the first element in the container, so the wrapper must not add an element of its own.
  return styleOf(container.firstElementChild!);
}

beforeEach(() => changeTheme('light'));
// Without this, the font scale stubbed below would carry over into later tests.
afterEach(() => vi.unstubAllGlobals());

describe('a box', () => {
  // Rows list only the properties that matter, as `toMatchObject` ignores the rest. In the row on
  // sides, the specific prop stands before the general one on purpose: `spacingTop: '1'` must
  // still give 4px while `spacing: '4'` gives 16px elsewhere.
  it.each([
    [
      'an elevation sets background, border and shadow',
      { elevation: 1 },
      {
        backgroundColor: 'rgba(255, 255, 255, 1.00)',
        borderTopWidth: '1px',
        borderTopColor: 'rgba(224, 228, 233, 1.00)',
        boxShadow: boxShadow.drop.sm,
      },
    ],
    [
      'the lowest elevation has no shadow',
      { elevation: 0 },
      { backgroundColor: 'rgba(245, 245, 245, 1.00)', boxShadow: '' },
    ],
    [
      'an explicit background overrides the elevation',
      { elevation: 2, backgroundColor: 'brand' },
      { backgroundColor: 'rgba(125, 46, 255, 1.00)', boxShadow: boxShadow.drop.md },
    ],
    [
      'drop and inner shadow join',
      { dropShadow: 'sm', insetShadow: 'md' },
      { boxShadow: `${boxShadow.drop.sm}, ${boxShadow.inset.md}` },
    ],
    [
      'a raw colour applies without a token',
      { dangerouslySetBackgroundColor: '#123456' },
      { backgroundColor: 'rgba(18, 52, 86, 1.00)' },
    ],
    [
      'a token colour overrides a raw one',
      { dangerouslySetBackgroundColor: '#123456', backgroundColor: 'brand' },
      { backgroundColor: 'rgba(125, 46, 255, 1.00)' },
    ],
    [
      'the style prop overrides tokens',
      { backgroundColor: 'brand', style: { backgroundColor: 'red' } },
      { backgroundColor: 'rgba(255, 0, 0, 1.00)' },
    ],
    [
      'one side wins over all sides',
      { spacingTop: '1', spacing: '4', borderTopWidth: 'none', borderWidth: 'thick' },
      { paddingTop: '4px', paddingLeft: '16px', borderTopWidth: '0px', borderBottomWidth: '4px' },
    ],
    ['a size of 0 is ignored', { width: 0, height: '50%' }, { width: '', height: '50%' }],
    [
      'an unknown token is ignored',
      { backgroundColor: 'constructor' as 'brand', flex: '1' },
      { backgroundColor: 'rgba(0, 0, 0, 0.00)', flexGrow: '1' },
    ],
  ] as const)('%s', (_, props, expected) => {
    expect(renderedStyle(<Box {...(props as object)} />)).toMatchObject(expected);
  });

  it('blurs under its children once the blur has loaded', async () => {
    render(
      <Box blur={30} testID="glass">
        <Text>Over it</Text>
      </Box>,
    );
    // Before the blur module arrives, the text is the only child.
    expect(screen.getByTestId('glass').children).toHaveLength(1);
    // Awaits the same module inside `act`, so the render that follows its arrival is done before
    // the next check.
    await act(() => import('expo-blur'));
    expect(screen.getByTestId('glass').children).toHaveLength(2);
    // The blur layer must come before the text in the DOM; placed after it, the layer would cover
    // the text.
    expect(screen.getByTestId('glass').lastElementChild!.textContent).toBe('Over it');
  });
});

// `gap` fills both directions. With `gap="4" rowGap="1"` only the row gap changes, to 4px, and the
// column gap stays at 16px. The reversed direction shows that a caller can replace the preset one
// too.
it('stacks with a gap, which rowGap overrides', () => {
  expect(renderedStyle(<VStack gap="4" />)).toMatchObject({ flexDirection: 'column', rowGap: '16px' });
  expect(renderedStyle(<HStack gap="4" rowGap="1" flexDirection="row-reverse" />)).toMatchObject({
    flexDirection: 'row-reverse',
    rowGap: '4px',
    columnGap: '16px',
  });
});

describe('a text', () => {
  // The CJK rows cover a plain string, an array in which only the second entry matches, and an
  // explicit `lineHeight`, which wins over the detection.
  it.each([
    [
      'has the body ramp',
      'Sunny',
      {},
      { fontFamily: 'ZarvoProductSans, sans-serif', fontSize: '16px', lineHeight: '22px' },
    ],
    [
      'falls back from the display face to the text face, then to a system sans',
      'Αθήνα',
      { variant: 'display1' },
      { fontFamily: 'CentraNo2-Medium, ZarvoProductSans, sans-serif' },
    ],
    [
      'asks a fallback font for the weight of its face',
      '맑음',
      { variant: 'label2/emphasized' },
      { fontWeight: '600' },
    ],
    ['skips an unknown ramp', 'Sunny', { variant: 'poster' as 'body1' }, { color: 'rgba(20, 20, 20, 1.00)' }],
    ['has the primary colour', 'Sunny', {}, { color: 'rgba(20, 20, 20, 1.00)' }],
    ['keeps the natural line height for Japanese', '晴れ', {}, { fontSize: '16px', lineHeight: 'normal' }],
    ['detects CJK in an array of children', ['Kyoto ', '京都'], {}, { lineHeight: 'normal' }],
    ['keeps an explicit line height for CJK', '晴れ', { lineHeight: 'title1' }, { lineHeight: '34px' }],
    ['has no line height with "none"', 'Sunny', { lineHeight: 'none' }, { lineHeight: 'normal' }],
    ['prefers a raw colour', 'Sunny', { dangerouslySetColor: '#000000' }, { color: 'rgba(0, 0, 0, 1.00)' }],
    [
      'prefers the style prop to a raw colour',
      'Sunny',
      { dangerouslySetColor: '#000000', style: { color: 'red' } },
      { color: 'rgba(255, 0, 0, 1.00)' },
    ],
  ] satisfies [string, ReactNode, TextProps, object][])('%s', (_, children, props, expected) => {
    expect(renderedStyle(<Text {...props}>{children}</Text>)).toMatchObject(expected);
  });

  // The stub asks for a scale of 3, and each row shows what limits it. A custom size of 10 becomes
  // 20px, so the default ramp stops at 2, while an explicit limit of 1 leaves the 16px unchanged.
  it.each([
    ['up to the limit of its ramp', { variant: 'display1' }, '54px'],
    ['up to an explicit limit', { maxFontSizeMultiplier: 1 }, '16px'],
    ['with a custom font size', { style: { fontSize: 10 } }, '20px'],
    ['unless allowFontScaling is false', { allowFontScaling: false }, '16px'],
  ] satisfies [string, TextProps, string][])('follows the font scale %s', (_, props, fontSize) => {
    // Must precede the render, which reads the scale.
    vi.stubGlobal('phoneSetup', { fontScale: 3 });
    expect(renderedStyle(<Text {...props}>20</Text>)).toMatchObject({ fontSize });
  });
});

// Unlike `Box`, which ignores a size of 0, `Image` applies it. The address is searched in the
// inner HTML because the labelled element wraps the picture.
it('renders an image from a URI, and keeps a width of 0', () => {
  render(<Image src="https://example.com/a.png" alt="A lake" width={0} contentFit="fill" />);
  const picture = screen.getByLabelText('A lake');
  expect(picture.innerHTML).toContain('https://example.com/a.png');
  expect(styleOf(picture).width).toBe('0px');
});

it('applies the pressed style over the token style', async () => {
  const { container } = render(
    <Pressable
      backgroundColor="brand"
      opacity={0}
      style={({ pressed }) => pressed && { backgroundColor: 'red' }}
    />,
  );
  const pressable = container.firstElementChild!;
  // The empty `opacity` shows that the 0 passed above never reached the style.
  expect(styleOf(pressable)).toMatchObject({
    backgroundColor: 'rgba(125, 46, 255, 1.00)',
    opacity: '',
    display: 'flex',
  });
  fireEvent.mouseDown(pressable);
  // The pressed state need not be set by the time `mouseDown` returns, so the check is retried
  // until the colour changes.
  await waitFor(() => expect(styleOf(pressable).backgroundColor).toBe('rgba(255, 0, 0, 1.00)'));
});
