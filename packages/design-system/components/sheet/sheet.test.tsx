/*
 * Renders sheets with fixed safe-area insets and reads the computed padding, to show which element
 * keeps clear of what: the sheet of the sides, the content of the header and the bottom bar. The
 * slots' guard and the bottom spacing helper are tested alongside.
 */
import { render } from '@testing-library/react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { Text } from '../../primitives/text';
import { themes } from '../../theme/themes';
import { bottomSafeArea } from '../safe-area/bottom-safe-area';
import { Sheet } from './sheet';

const insets = { top: 24, bottom: 48, left: 0, right: 0 };

// No header is rendered, so the floating case shows the assumed height of 72. The top inset of 24
// is not in it, because the sheet's own padding adds that.
it.each([
  ['that floats', true, '72px'],
  ['in the layout flow', false, '0px'],
])('keeps the content clear of the system bar and of a header %s', (_, floating, paddingTop) => {
  const { getByText } = render(
    <SafeAreaInsetsContext value={insets}>
      <Sheet floating={floating} edges={['top']}>
        <Sheet.Content scroll={false} bottomClearance={10}>
          <Text>Outlook</Text>
        </Sheet.Content>
      </Sheet>
    </SafeAreaInsetsContext>,
  );
  const content = getComputedStyle(getByText('Outlook').parentElement!);
  // The bottom is the inset of 48 plus the clearance of 10.
  expect([content.paddingTop, content.paddingBottom]).toEqual([paddingTop, '58px']);
});

it('keeps a floating header and the content clear of the side insets', () => {
  const { getByText } = render(
    <SafeAreaInsetsContext value={{ ...insets, left: 40, right: 48 }}>
      <Sheet>
        <Sheet.Header title="Air quality" />
        <Sheet.Content scroll={false}>
          <Text>Outlook</Text>
        </Sheet.Content>
      </Sheet>
    </SafeAreaInsetsContext>,
  );
  // Up from the text to the content box, then to the sheet. This needs `scroll={false}`, as a
  // scroll view would add elements in between.
  const sheet = getByText('Outlook').parentElement!.parentElement!;
  // The header is positioned absolutely, so the sheet's own padding does not reach it.
  const header = [...sheet.children].find((child) => child.contains(getByText('Air quality')))!;
  for (const element of [sheet, header]) {
    expect(getComputedStyle(element)).toMatchObject({ paddingLeft: '40px', paddingRight: '48px' });
  }
});

it('throws when a slot is rendered outside a sheet', () => {
  // React also logs errors thrown while rendering, which would clutter the test output.
  vi.spyOn(console, 'error').mockImplementation(() => {});
  expect(() => render(<Sheet.Header />)).toThrow('<Sheet.Header> must be rendered inside <Sheet>.');
  expect(() => render(<Sheet.Content />)).toThrow('<Sheet.Content> must be rendered inside <Sheet>.');
});

// By default 48 + 16 = 64; with the inset suppressed only the extra remains.
it.each([
  [undefined, 64],
  [{ suppressAndroidInset: true }, 16],
  [{ suppressAndroidInset: true, androidExtra: 112 }, 112],
])('computes the bottom spacing for the options %o', (options, room) => {
  expect(bottomSafeArea(themes.dark, 48, options)).toBe(room);
});
