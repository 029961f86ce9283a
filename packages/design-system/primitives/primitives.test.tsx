import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import type { ReactElement, ReactNode } from 'react';
import { UnistylesRuntime } from 'react-native-unistyles';
import { boxShadow } from '../theme/shadows';
import { Box } from './box';
import { Image } from './image';
import { Pressable } from './pressable';
import { HStack, VStack } from './stacks';
import { Text, type TextProps } from './text';

const changeTheme = (name: 'light' | 'dark') => act(() => UnistylesRuntime.setTheme(name));
const lookOf = (element: Element) => getComputedStyle(element);

/** The computed look of the one element that is drawn. */
function look(element: ReactElement) {
  const { container } = render(element);
  return lookOf(container.firstElementChild!);
}

beforeEach(() => changeTheme('light'));
afterEach(() => vi.unstubAllGlobals());

describe('a box', () => {
  it.each([
    [
      'an elevation sets background, border and shadow',
      { elevation: 1 },
      {
        backgroundColor: 'rgb(255, 255, 255)',
        borderTopWidth: '1px',
        borderTopColor: 'rgb(224, 228, 233)',
        boxShadow: boxShadow.drop.sm,
      },
    ],
    [
      'the lowest elevation has no shadow',
      { elevation: 0 },
      { backgroundColor: 'rgb(245, 245, 245)', boxShadow: '' },
    ],
    [
      'a background of its own wins over the elevation',
      { elevation: 2, backgroundColor: 'brand' },
      { backgroundColor: 'rgb(125, 46, 255)', boxShadow: boxShadow.drop.md },
    ],
    [
      'drop and inner shadow join',
      { dropShadow: 'sm', insetShadow: 'md' },
      { boxShadow: `${boxShadow.drop.sm}, ${boxShadow.inset.md}` },
    ],
    [
      'a raw colour shows where the theme says nothing',
      { dangerouslySetBackgroundColor: '#123456' },
      { backgroundColor: '#123456' },
    ],
    [
      'a colour of the theme wins over a raw one',
      { dangerouslySetBackgroundColor: '#123456', backgroundColor: 'brand' },
      { backgroundColor: 'rgb(125, 46, 255)' },
    ],
    [
      'the style has the last word',
      { backgroundColor: 'brand', style: { backgroundColor: 'red' } },
      { backgroundColor: 'red' },
    ],
    [
      'one side wins over all sides',
      { spacingTop: '1', spacing: '4', borderTopWidth: 'none', borderWidth: 'thick' },
      { paddingTop: '4px', paddingLeft: '16px', borderTopWidth: '0px', borderBottomWidth: '4px' },
    ],
    ['a size of 0 is no size', { width: 0, height: '50%' }, { width: '', height: '50%' }],
    [
      'a name that the theme lacks adds nothing',
      { backgroundColor: 'constructor' as 'brand', flex: '1' },
      { backgroundColor: 'rgba(0, 0, 0, 0.00)', flexGrow: '1' },
    ],
  ] as const)('%s', (_, props, expected) => {
    expect(look(<Box {...(props as object)} />)).toMatchObject(expected);
  });

  it('blurs under its children once the blur has loaded', async () => {
    render(
      <Box blur={30} testID="glass">
        <Text>Over it</Text>
      </Box>,
    );
    expect(screen.getByTestId('glass').children).toHaveLength(1);
    await act(() => import('expo-blur'));
    expect(screen.getByTestId('glass').children).toHaveLength(2);
    expect(screen.getByTestId('glass').lastElementChild!.textContent).toBe('Over it');
  });
});

it('stacks with a gap, which the caller may refine', () => {
  expect(look(<VStack gap="4" />)).toMatchObject({ flexDirection: 'column', rowGap: '16px' });
  expect(look(<HStack gap="4" rowGap="1" flexDirection="row-reverse" />)).toMatchObject({
    flexDirection: 'row-reverse',
    rowGap: '4px',
    columnGap: '16px',
  });
});

describe('a text', () => {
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
    ['has the primary colour', 'Sunny', {}, { color: 'rgb(20, 20, 20)' }],
    ['leaves Japanese its own line height', '晴れ', {}, { fontSize: '16px', lineHeight: 'normal' }],
    ['finds it in a list too', ['Kyoto ', '京都'], {}, { lineHeight: 'normal' }],
    ['keeps a line height that is asked for', '晴れ', { lineHeight: 'title1' }, { lineHeight: '34px' }],
    ['takes none if so asked', 'Sunny', { lineHeight: 'none' }, { lineHeight: 'normal' }],
    ['prefers a raw colour', 'Sunny', { dangerouslySetColor: '#000000' }, { color: '#000000' }],
    [
      'prefers the style to that',
      'Sunny',
      { dangerouslySetColor: '#000000', style: { color: 'red' } },
      { color: 'red' },
    ],
  ] satisfies [string, ReactNode, TextProps, object][])('%s', (_, children, props, expected) => {
    expect(look(<Text {...props}>{children}</Text>)).toMatchObject(expected);
  });

  it.each([
    ['up to the limit of its ramp', { variant: 'display1' }, '54px'],
    ['up to a limit of its own', { maxFontSizeMultiplier: 1 }, '16px'],
    ['also in a size of its own', { style: { fontSize: 10 } }, '20px'],
    ['unless it may not', { allowFontScaling: false }, '16px'],
  ] satisfies [string, TextProps, string][])(
    'grows with the text size of the user %s',
    (_, props, fontSize) => {
      vi.stubGlobal('phoneSetup', { fontScale: 3 });
      expect(look(<Text {...props}>20</Text>)).toMatchObject({ fontSize });
    },
  );
});

it('shows a picture from an address, in the size that is given', () => {
  render(<Image src="https://example.com/a.png" alt="A lake" width={0} contentFit="fill" />);
  const picture = screen.getByLabelText('A lake');
  expect(picture.innerHTML).toContain('https://example.com/a.png');
  expect(lookOf(picture).width).toBe('0px');
});

it('lays the style of a press over the look of a pressable', async () => {
  const { container } = render(
    <Pressable
      backgroundColor="brand"
      opacity={0}
      style={({ pressed }) => pressed && { backgroundColor: 'red' }}
    />,
  );
  const pressable = container.firstElementChild!;
  expect(lookOf(pressable)).toMatchObject({
    backgroundColor: 'rgb(125, 46, 255)',
    opacity: '',
    display: 'flex',
  });
  fireEvent.mouseDown(pressable);
  await waitFor(() => expect(lookOf(pressable).backgroundColor).toBe('red'));
});
