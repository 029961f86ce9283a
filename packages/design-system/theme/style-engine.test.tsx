import { act, render } from '@testing-library/react';
import { useLayoutEffect, useRef } from 'react';
import { type HostInstance, View } from 'react-native';
import { StyleSheet, UnistylesRuntime } from 'react-native-unistyles';
import { Box } from '../primitives/box';

// The engine's inner workings are mended for these. An update of the library may undo that without an error.

const changeTheme = (name: 'light' | 'dark') => act(() => UnistylesRuntime.setTheme(name));
const lookOf = (element: unknown) => getComputedStyle(element as Element);

const styles = StyleSheet.create((theme, { insets }) => ({
  ground: { backgroundColor: theme.colors.background['elevation-1'] },
  inset: { paddingTop: insets.top },
}));

it('has every style follow the theme', () => {
  changeTheme('light');
  const { container } = render(
    <>
      <View style={[styles.ground, styles.inset]} />
      <Box backgroundColor="elevation-1" insetShadow="xs" />
      <Box backgroundColor="elevation-5" insetShadow="xs" />
    </>,
  );
  const grounds = () => [...container.children].map((view) => lookOf(view).backgroundColor);
  const white = 'rgb(255, 255, 255)';
  expect(grounds()).toEqual([white, white, white]);
  changeTheme('dark');
  expect(grounds()).toEqual(['rgb(25, 31, 40)', 'rgb(25, 31, 40)', 'rgb(40, 49, 62)']);
});

it('writes its sheet once for all that is drawn together, before anything is measured', () => {
  const write = vi.spyOn(document.getElementById('unistyles-web')!, 'innerText', 'set');
  let measured = '';
  function Measured() {
    const view = useRef<HostInstance>(null);
    useLayoutEffect(() => {
      measured = lookOf(view.current).width;
    }, []);
    return <Box ref={view} width={37} />;
  }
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
