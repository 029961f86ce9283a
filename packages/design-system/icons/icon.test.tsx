import { act, render as renderBare, screen } from '@testing-library/react';
import type { ReactElement } from 'react';
import { AppliedTheme, themeRuntime } from '../theme/theme-runtime';
import { Icon, type IconProps } from './icon';
import { IconSlot, type IconSlotProps } from './icon-slot';

const render = (element: ReactElement) => renderBare(element, { wrapper: AppliedTheme });
const changeTheme = (name: 'light' | 'dark') => act(() => themeRuntime.setTheme(name));
const pictureOf = (container: HTMLElement) => decodeURIComponent(container.querySelector('img')!.src);

beforeEach(() => changeTheme('light'));
afterEach(() => {
  delete window.phoneSetup;
  vi.restoreAllMocks();
});

/** Renders a glyph and returns its code point, font size, line height and colour. */
function glyph(element: ReactElement) {
  const { container } = render(element);
  const text = container.firstElementChild!;
  const { fontSize, lineHeight, color } = getComputedStyle(text);
  return [text.textContent?.codePointAt(0)?.toString(16), fontSize, lineHeight, color];
}

describe('a glyph', () => {
  const primary = 'rgba(20, 20, 20, 1.00)';

  it.each<[string, Partial<IconProps>, ReturnType<typeof glyph>]>([
    ['by default', {}, ['f0416', '24px', '27px', primary]],
    ['by variant and size', { variant: 'fill', size: 'xs' }, ['f0410', '12px', '14px', primary]],
    ['an exact size', { size: 'xs', dangerouslySetSize: 10 }, ['f0414', '10px', '12px', primary]],
    ['an undefined colour is the default', { color: undefined }, ['f0416', '24px', '27px', primary]],
    ['an exact size of 0 is ignored', { dangerouslySetSize: 0 }, ['f0416', '24px', '27px', primary]],
    [
      'a raw colour',
      { color: 'brand', dangerouslySetColor: '#123456' },
      ['f0416', '24px', '27px', 'rgba(18, 52, 86, 1.00)'],
    ],
    ['an empty raw colour', { dangerouslySetColor: '' }, ['f0416', '24px', '27px', primary]],
    ['the style prop overrides the size', { style: { fontSize: 8 } }, ['f0416', '8px', '27px', primary]],
    ['an unknown name', { name: 'toString' }, [undefined, '24px', '27px', primary]],
  ])('%s', (_, props, expected) => {
    expect(glyph(<Icon name="Cloud" {...props} />)).toEqual(expected);
  });

  it('is an image with a name, unless it is hidden', () => {
    render(<Icon name="Cloud" />);
    expect(screen.getByRole('img', { name: 'Cloud' })).toBeTruthy();
    render(<Icon name="Sun" aria-hidden />);
    render(<Icon name="Sun" accessibilityElementsHidden />);
    render(<Icon name="Sun" importantForAccessibility="no" />);
    expect(screen.queryAllByRole('img', { name: 'Sun' })).toEqual([]);
  });
});

describe('a multicolour icon', () => {
  it('follows the theme', () => {
    const { container } = render(<Icon name="Rain" variant="multicolor" size="lg" />);
    const light = pictureOf(container);
    changeTheme('dark');
    expect(pictureOf(container)).not.toBe(light);
    expect(screen.getByRole('img', { name: 'Rain' })).toBeTruthy();
  });

  it.each<[string, Partial<IconProps>, number]>([
    ['grows with the text', {}, 36],
    ['has an exact size', { dangerouslySetSize: 40 }, 60],
    ['keeps an exact size of 0', { dangerouslySetSize: 0 }, 0],
    ['can be kept from growing', { allowFontScaling: false }, 24],
    ['can have a limit', { maxFontSizeMultiplier: 1.25 }, 30],
  ])('%s', (_, props, width) => {
    window.phoneSetup = { fontScale: 1.5 };
    const { container } = render(<Icon name="Rain" variant="multicolor" {...props} />);
    expect(container.querySelector('img')!.width).toBe(width);
    expect(pictureOf(container)).toContain('viewBox="0 0 24 24"');
  });

  it('warns and renders nothing for an unknown name', () => {
    const warn = vi.spyOn(console, 'warn').mockReturnValue();
    const { container } = render(<Icon name="NewMoon" variant="multicolor" />);
    expect(container.childElementCount).toBe(0);
    expect(warn).toHaveBeenCalledWith('Multicolor icon "NewMoon-light-24" not found');
  });
});

describe('an icon slot', () => {
  const large = <Icon name="Cloud" size="lg" />;

  it.each<[string, IconSlotProps['icon'], string | undefined]>([
    ['a name takes the props of the slot', 'Cloud', '16px'],
    ['an element keeps its own props', large, '32px'],
    ['the result of a function takes the props of the slot', () => large, '16px'],
    ['null renders nothing', null, undefined],
    ['an empty name renders nothing', '', undefined],
    ['a number renders nothing', 7 as never, undefined],
    ['a function that returns no element renders nothing', () => 'Cloud', undefined],
  ])('%s', (_, icon, fontSize) => {
    const { container } = render(<IconSlot icon={icon} size="sm" />);
    const element = container.firstElementChild;
    expect(element ? getComputedStyle(element).fontSize : undefined).toBe(fontSize);
  });
});
