import { useRef, useState } from 'react';
import { type TextInputInstance, View } from 'react-native';
import { StyleSheet } from 'react-native-unistyles';
import { useSavedLocations } from '@/core/places';
import { useCloseScreen } from '@/core/use-close-screen';
import { useTranslation } from '@/i18n';
import { usePagerController } from '@/pager/pager-controller';
import { IconButton, ProgressiveBlur, useBottomSafeArea } from '@design-system';
import { KeyboardAvoidingView, useIsKeyboardVisible } from '@platform/keyboard';
import { PlacesHeader } from '../places-header';
import { logCloseTap, logFoundPlaceTap } from '../places-taps';
import { ActiveSearchBar } from './active-search-bar';
import { SearchFindings } from './search-findings';
import type { LocationSearchResult } from './search-results';
import { MIN_SEARCH_QUERY_LENGTH, useSearchLocations } from './use-search-locations';

/** How far the search bar and its blur reach over what was found. */
const BAR_OVERLAP = 96;

/** Finds a place by its name, saves it and leads to its forecast. */
export function SearchPlacesContent({ onDone }: { onDone: () => void }) {
  const { t } = useTranslation();
  const { saveLocation, setSelectedWoeid } = useSavedLocations();
  const { showWoeidWhenListed } = usePagerController();
  const leave = useCloseScreen();
  const [query, setQuery] = useState('');
  const searchField = useRef<TextInputInstance>(null);
  const { search, ...findings } = useSearchLocations();
  const isKeyboardVisible = useIsKeyboardVisible();
  const overlap = useBottomSafeArea({ androidExtra: BAR_OVERLAP, suppressAndroidInset: isKeyboardVisible });

  function handleTextChange(text: string) {
    setQuery(text);
    search(text);
  }
  function clearSearchQuery() {
    handleTextChange('');
    searchField.current?.focus();
  }
  function closeSheet() {
    logCloseTap('add_place', 'add-place-close');
    leave();
  }
  function handleSuggestionPress(place: LocationSearchResult) {
    logFoundPlaceTap(place.name);
    saveLocation(place);
    setSelectedWoeid(place.woeid);
    showWoeidWhenListed(place.woeid);
    leave();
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
            onPress={onDone}
            accessibilityLabel={t('places.headerDoneLabel')}
            accessibilityHint={t('places.headerDoneHint')}
          />
        }
      />
      <KeyboardAvoidingView style={contentStyle}>
        <View style={styles.findings}>
          {query.length >= MIN_SEARCH_QUERY_LENGTH && (
            <SearchFindings
              {...findings}
              isKeyboardVisible={isKeyboardVisible}
              onPress={handleSuggestionPress}
            />
          )}
        </View>
        <View style={[styles.dock, { minHeight: overlap, marginTop: -overlap }]}>
          <ProgressiveBlur direction="bottom" style={StyleSheet.absoluteFill} />
          <ActiveSearchBar
            query={query}
            inputRef={searchField}
            isKeyboardVisible={isKeyboardVisible}
            onChangeText={handleTextChange}
            onClear={clearSearchQuery}
          />
        </View>
      </KeyboardAvoidingView>
    </>
  );
}

/** The box isn't a themed component: it takes plain values only. */
const contentStyle = { flex: 1, justifyContent: 'flex-end' } as const;

const styles = StyleSheet.create({
  findings: { flex: 1 },
  dock: { justifyContent: 'flex-end', pointerEvents: 'box-none' },
});
