import { useRef, useState } from 'react';
import { StyleSheet, type TextInputInstance, View } from 'react-native';
import { useSavedLocations } from '@/core/places';
import { useCloseScreen } from '@/core/use-close-screen';
import { useTranslation } from '@/i18n';
import { usePagerController } from '@/pager/pager-controller';
import { IconButton, ProgressiveBlur, useBottomSafeArea } from '@packages/design-system';
import { KeyboardAvoidingView, useIsKeyboardVisible } from '@packages/platform/keyboard';
import { PlacesHeader } from '../places-header';
import { logCloseTap, logSuggestionTap } from '../places-taps';
import { ActiveSearchBar } from './active-search-bar';
import type { LocationSearchResult } from './search-results';
import { SearchStateArea } from './search-state-area';
import { MIN_SEARCH_QUERY_LENGTH, useSearchLocations } from './use-search-locations';

/** How far the search bar and its blur overlap the results. */
const BAR_OVERLAP = 96;

/** Search mode. Picking a result saves the place and opens its forecast. */
export function SearchPlacesContent({ onSearchDone }: { onSearchDone: () => void }) {
  const { t } = useTranslation();
  const { saveLocation, setSelectedWoeid } = useSavedLocations();
  const { showWoeidWhenListed } = usePagerController();
  const closeScreen = useCloseScreen();
  const [query, setQuery] = useState('');
  const inputRef = useRef<TextInputInstance>(null);
  const { search, ...searchState } = useSearchLocations();
  const isKeyboardVisible = useIsKeyboardVisible();
  const overlap = useBottomSafeArea({ androidExtra: BAR_OVERLAP, suppressAndroidInset: isKeyboardVisible });

  function handleTextChange(text: string) {
    setQuery(text);
    search(text);
  }
  function clearSearchQuery() {
    handleTextChange('');
    inputRef.current?.focus();
  }
  function closeSheet() {
    logCloseTap('add_place', 'add-place-close');
    closeScreen();
  }
  function handleSuggestionPress(place: LocationSearchResult) {
    logSuggestionTap(place.name);
    saveLocation(place);
    setSelectedWoeid(place.woeid);
    showWoeidWhenListed(place.woeid);
    closeScreen();
  }

  return (
    <>
      <PlacesHeader
        title={t('places.addPlace')}
        onClose={closeSheet}
        action={
          <IconButton
            name="Check"
            size="lg"
            variant="info"
            onPress={onSearchDone}
            accessibilityLabel={t('places.headerDoneLabel')}
            accessibilityHint={t('places.headerDoneHint')}
          />
        }
      />
      <KeyboardAvoidingView style={styles.content}>
        <View style={styles.stateArea}>
          {query.length >= MIN_SEARCH_QUERY_LENGTH && (
            <SearchStateArea
              {...searchState}
              isKeyboardVisible={isKeyboardVisible}
              onSuggestionPress={handleSuggestionPress}
            />
          )}
        </View>
        <View style={[styles.dock, { minHeight: overlap, marginTop: -overlap }]}>
          <ProgressiveBlur direction="bottom" style={StyleSheet.absoluteFill} />
          <ActiveSearchBar
            query={query}
            inputRef={inputRef}
            isKeyboardVisible={isKeyboardVisible}
            onChangeText={handleTextChange}
            onClear={clearSearchQuery}
          />
        </View>
      </KeyboardAvoidingView>
    </>
  );
}

const styles = StyleSheet.create({
  content: { flex: 1, justifyContent: 'flex-end' },
  stateArea: { flex: 1 },
  dock: { justifyContent: 'flex-end', pointerEvents: 'box-none' },
});
