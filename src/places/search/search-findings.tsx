import { useEffect } from 'react';
import { ActivityIndicator, FlatList } from 'react-native';
import { StyleSheet } from 'react-native-unistyles';
import { useTranslation } from '@/i18n';
import { useBottomSafeArea, useThemeRuntime } from '@design-system';
import { announce } from '@platform/accessibility';
import { SearchEmptyState } from './search-empty-state';
import type { LocationSearchResult } from './search-results';
import { SuggestionRow } from './suggestion-row';
import type { SearchState } from './use-search-locations';

/** Where the last place comes to rest above the search bar. */
const BAR_CLEARANCE = 112;

type SearchFindingsProps = SearchState & {
  isKeyboardVisible: boolean;
  onPress: (place: LocationSearchResult) => void;
};

/** What came of the search. While a newer request is on its way, the places of the last answer stay. */
export function SearchFindings({
  results,
  loading,
  errorKind,
  hasSearched,
  isKeyboardVisible,
  onPress,
}: SearchFindingsProps) {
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
      renderItem={({ item }) => <SuggestionRow place={item} onPress={() => onPress(item)} />}
      // Otherwise the first tap would only close the keyboard.
      keyboardShouldPersistTaps="handled"
      style={styles.list(clearance)}
      contentContainerStyle={{ paddingBottom: clearance }}
      scrollIndicatorInsets={{ bottom: clearance }}
    />
  );
}

function Loading() {
  const { t } = useTranslation();
  const { theme } = useThemeRuntime();
  useEffect(() => announce(t('places.searchLoadingAnnouncement')), [t]);
  return (
    <ActivityIndicator size="small" color={theme.colors.foreground['on-color']} style={styles.loading} />
  );
}

const styles = StyleSheet.create((theme) => ({
  loading: { padding: theme.spacing['4'] },
  // A browser scrolls what the keyboard reaches clear of the search bar.
  list: (clearance: number) => ({ _web: { scrollPaddingBottom: clearance } }),
}));
