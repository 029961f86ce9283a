/*
 * Exercises the patched web runtime of Unistyles in a real document. The tests read computed
 * styles to see what reached the page, and spy on the innerText setter of the unistyles-web
 * element, where one set counts as one write of the sheet.
 */
import { act, render } from '@testing-library/react';
import { useLayoutEffect, useRef } from 'react';
import { type HostInstance, View } from 'react-native';
import { StyleSheet, UnistylesRuntime } from 'react-native-unistyles';
import { Box } from '../primitives/box';

// These cover patches of Unistyles' internals, which an update of the library may silently break.

const changeTheme = (name: 'light' | 'dark') => act(() => UnistylesRuntime.setTheme(name));
const styleOf = (element: unknown) => getComputedStyle(element as Element);

const styles = StyleSheet.create((theme, { insets }) => ({
  background: { backgroundColor: theme.colors.background['elevation-1'] },
  inset: { paddingTop: insets.top },
}));

it('updates every style on a theme change', () => {
  changeTheme('light');
  // The two boxes are both white in the light theme and differ in the dark one, so a class hash
  // made of values alone would merge them. The plain view combines a theme style with an inset
  // style, which must not cost it the theme subscription.
  const { container } = render(
    <>
      <View style={[styles.background, styles.inset]} />
      <Box backgroundColor="elevation-1" insetShadow="xs" />
      <Box backgroundColor="elevation-5" insetShadow="xs" />
    </>,
  );
  const backgrounds = () => [...container.children].map((view) => styleOf(view).backgroundColor);
  const white = 'rgb(255, 255, 255)';
  expect(backgrounds()).toEqual([white, white, white]);
  changeTheme('dark');
  expect(backgrounds()).toEqual(['rgb(25, 31, 40)', 'rgb(25, 31, 40)', 'rgb(40, 49, 62)']);
});

it('writes the style sheet once per commit, before layout effects measure', () => {
  const write = vi.spyOn(document.getElementById('unistyles-web')!, 'innerText', 'set');
  let measured = '';
  function Measured() {
    const view = useRef<HostInstance>(null);
    useLayoutEffect(() => {
      measured = styleOf(view.current).width;
    }, []);
    return <Box ref={view} width={37} />;
  }
  // Each width is used nowhere else in these tests, so every box needs a new style and unbatched
  // writes would show up as extra calls.
  render(
    <>
      {[31, 32, 33].map((width) => (
        <Box key={width} width={width} />
      ))}
      <Measured />
    </>,
  );
  expect(measured).toBe('37px');
  expect(write).toHaveBeenCalledOnce();
});

it('writes a style that attaches no ref once the DOM changes, and not before', async () => {
  const { services } = UnistylesRuntime as any;
  const nextTask = () => new Promise((resolve) => setTimeout(resolve));
  const { container } = render(<div />);
  await nextTask();
  // Spying again on the same setter may return the earlier spy, so its recorded calls are cleared.
  const write = vi.spyOn(document.getElementById('unistyles-web')!, 'innerText', 'set').mockClear();
  const { hash } = services.shadowRegistry.addStyles([{ width: 41 }]);
  await nextTask();
  expect(write).not.toHaveBeenCalled();

  // The class change wakes the mutation observer, whose callback runs later, hence the poll.
  container.className = hash;
  await expect.poll(() => styleOf(container).width).toBe('41px');
});
