import { useEffect } from 'react';
import { ActivityIndicator, FlatList } from 'react-native';
import { useTranslation } from '@/i18n';
import { createStyles, useBottomSafeArea, useTheme } from '@packages/design-system';
import { announce } from '@packages/platform/accessibility';
import { browserStyle } from '@packages/platform/browser-style';
import { SearchEmptyState } from './search-empty-state';
import type { LocationSearchResult } from './search-results';
import { SuggestionRow } from './suggestion-row';
import type { SearchState } from './use-search-locations';

/** Bottom padding that lets the last row scroll clear of the search bar. */
const BAR_CLEARANCE = 112;

type SearchStateAreaProps = SearchState & {
  isKeyboardVisible: boolean;
  onSuggestionPress: (result: LocationSearchResult) => void;
};

/** The spinner, the empty state or the results. Previous results stay while a newer request is in flight. */
export function SearchStateArea({
  results,
  loading,
  errorKind,
  hasSearched,
  isKeyboardVisible,
  onSuggestionPress,
}: SearchStateAreaProps) {
  const clearance = useBottomSafeArea({
    androidExtra: BAR_CLEARANCE,
    suppressAndroidInset: isKeyboardVisible,
  });
  if (loading && results.length === 0) return <Loading />;
  if (errorKind) return <SearchEmptyState errorKind={errorKind} />;
  if (results.length === 0) return hasSearched && <SearchEmptyState />;
  return (
    <FlatList
      data={results}
      keyExtractor={({ woeid }) => String(woeid)}
      renderItem={({ item }) => <SuggestionRow result={item} onPress={onSuggestionPress} />}
      // Otherwise the first tap would only close the keyboard.
      keyboardShouldPersistTaps="handled"
      // Keeps a row that receives keyboard focus clear of the search bar.
      style={browserStyle({ scrollPaddingBottom: clearance })}
      contentContainerStyle={{ paddingBottom: clearance }}
      scrollIndicatorInsets={{ bottom: clearance }}
    />
  );
}

function Loading() {
  const styles = useStyles();
  const { t } = useTranslation();
  const theme = useTheme();
  useEffect(() => announce(t('places.searchLoadingAnnouncement')), [t]);
  return <ActivityIndicator size="small" color={theme.colors.foreground.primary} style={styles.loading} />;
}

const useStyles = createStyles((theme) => ({
  loading: { padding: theme.spacing['4'] },
}));
