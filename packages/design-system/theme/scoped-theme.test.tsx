/*
 * Renders one toggle inside a light scope and one outside it, then clicks each so that only its
 * own state changes, and checks that its alert colour still comes from the theme whose name it
 * prints.
 */
import { fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { Pressable, ScopedTheme, Text, themes, useThemeRuntime } from '@design-system';

/** Re-renders by itself, without its scope. */
function Toggle() {
  const [color, setColor] = useState<'primary' | 'alert'>('primary');
  return (
    <Pressable onPress={() => setColor('alert')}>
      <Text color={color}>{useThemeRuntime().rt.themeName}</Text>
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
  // The printed name is also the lookup key, so the global theme must be dark here: with two light
  // toggles getByText would throw.
  for (const name of ['light', 'dark'] as const) {
    fireEvent.click(screen.getByText(name));
    expect(getComputedStyle(screen.getByText(name)).color).toBe(themes[name].colors.foreground.alert);
  }
});
