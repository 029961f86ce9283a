import { act, render, screen } from '@testing-library/react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { fullWindow } from '@/core/testing';
import '@/i18n/set-up';
import { themeRuntime, themes } from '@design-system';
import { SearchStateArea } from './search-state-area';

it('shows a dark spinner on the light theme’s near-white sheet', () => {
  act(() => themeRuntime.setTheme('light'));
  render(
    <SafeAreaProvider initialMetrics={fullWindow}>
      <SearchStateArea
        results={[]}
        loading
        hasSearched={false}
        isKeyboardVisible
        onSuggestionPress={() => {}}
      />
    </SafeAreaProvider>,
  );
  const arc = screen.getByRole('progressbar').querySelector('circle');
  expect(arc?.style.stroke).toBe(themes.light.colors.foreground.primary);
});
