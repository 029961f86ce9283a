import { act, render } from '@testing-library/react';
import { AppliedTheme, themeRuntime } from '@packages/design-system';
import { PinnedMulticolorIcon } from './pinned-multicolor-icon';

it('keeps its scheme when the theme changes', () => {
  act(() => themeRuntime.setTheme('dark'));
  const { container } = render(<PinnedMulticolorIcon name="Cloud" scheme="dark" size={24} />, {
    wrapper: AppliedTheme,
  });
  const before = container.innerHTML;
  act(() => themeRuntime.setTheme('light'));
  expect(container.innerHTML).toBe(before);
  expect(container.querySelector('img')).toMatchObject({ width: 24, alt: '' });
});

it.each([
  [undefined, 0],
  ['', 0],
  ['Unheard', 1],
])('renders nothing for the name "%s"', (name, warnings) => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue();
  const { container } = render(<PinnedMulticolorIcon name={name} scheme="dark" size={24} />);
  expect(container.childElementCount).toBe(0);
  expect(warn).toHaveBeenCalledTimes(warnings);
  warn.mockRestore();
});
