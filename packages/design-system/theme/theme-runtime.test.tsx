/*
 * Checks the theme context and the store behind it through rendered colours and call counts.
 * Scoped and unscoped components must each keep their own theme, and a theme change must cost one
 * render per reader and no repeated style sheet evaluation.
 */
import { act, fireEvent, render, screen } from '@testing-library/react';
import { memo, useState } from 'react';
import { View } from 'react-native';
import {
  AppliedTheme,
  Box,
  createStyles,
  Pressable,
  ScopedTheme,
  Text,
  themeRuntime,
  themes,
  useThemeName,
} from '@packages/design-system';

const styleOf = (element: Element) => getComputedStyle(element);
/** A colour as react-native-web writes it. */
const written = (color: string) => color.replace('rgb(', 'rgba(').replace(')', ', 1.00)');

// The applied theme lives in a module variable and would leak into the next test. Dark is its
// initial value.
afterEach(() => act(() => themeRuntime.setTheme('dark')));

/** Re-renders by itself, without its scope. */
function Toggle() {
  const [color, setColor] = useState<'primary' | 'alert'>('primary');
  return (
    <Pressable onPress={() => setColor('alert')}>
      <Text color={color}>{useThemeName()}</Text>
    </Pressable>
  );
}

it('keeps the scoped theme when a child re-renders alone, and leaves its siblings in the global theme', () => {
  render(
    <>
      <ScopedTheme name="light">
        <Toggle />
      </ScopedTheme>
      <Toggle />
    </>,
  );
  // There is no AppliedTheme here, so the outer toggle gets the context's default, dark, and each
  // name matches one element.
  for (const name of ['light', 'dark'] as const) {
    fireEvent.click(screen.getByText(name));
    expect(styleOf(screen.getByText(name)).color).toBe(written(themes[name].colors.foreground.alert));
  }
});

const evaluated = vi.fn();
const useStyles = createStyles((theme) => {
  evaluated();
  return { sheet: { backgroundColor: theme.colors.background['elevation-1'] } };
});

it('renders whatever reads the theme once per change, and evaluates a style sheet once per theme', () => {
  const rendered = vi.fn();
  // With memo and no props, a theme change is the only thing left that can render it again.
  const Reader = memo(function Reader() {
    rendered();
    return <View style={useStyles().sheet} />;
  });
  const { container } = render(
    <AppliedTheme>
      <Reader />
      <Box backgroundColor="elevation-1" />
    </AppliedTheme>,
  );
  const backgrounds = () => [...container.children].map((view) => styleOf(view).backgroundColor);
  // Starts with light because the store begins as dark and ignores a change to the current name,
  // which would leave the render count at 0.
  for (const name of ['light', 'dark', 'light'] as const) {
    rendered.mockClear();
    act(() => themeRuntime.setTheme(name));
    const color = written(themes[name].colors.background['elevation-1']);
    expect(backgrounds()).toEqual([color, color]);
    expect(rendered).toHaveBeenCalledOnce();
  }
  // The first render evaluates dark and the first change evaluates light; the next two changes
  // reuse those results, so the count stays at 2.
  expect(evaluated).toHaveBeenCalledTimes(2);
});
