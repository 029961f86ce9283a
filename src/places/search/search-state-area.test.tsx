import { render, screen } from '@testing-library/react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { fullWindow } from '@/core/testing';
import '@/i18n/set-up';
import { ScopedTheme, themes } from '@packages/design-system';
import { SearchStateArea } from './search-state-area';

it('shows a dark spinner on the light theme’s near-white sheet', () => {
  render(
    <SafeAreaProvider initialMetrics={fullWindow}>
      <ScopedTheme name="light">
        <SearchStateArea
          results={[]}
          loading
          hasSearched={false}
          isKeyboardVisible
          onSuggestionPress={() => {}}
        />
      </ScopedTheme>
    </SafeAreaProvider>,
  );
  const arc = screen.getByRole('progressbar').querySelector('circle');
  expect(arc?.style.stroke).toBe(themes.light.colors.foreground.primary);
});
