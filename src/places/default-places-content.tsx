import { FlatList, ScrollView, View } from 'react-native';
import { StyleSheet } from 'react-native-unistyles';
import { useLocation } from '@/core/location';
import { type SavedLocation, useSavedLocations } from '@/core/places';
import { useCloseScreen } from '@/core/use-close-screen';
import { useTranslation } from '@/i18n';
import { usePagerController } from '@/pager/pager-controller';
import { Button, ProgressiveBlur, useBottomSafeArea } from '@design-system';
import { triggerDragStartHaptics } from '@platform/haptics';
import { IdleSearchBar } from './idle-search-bar';
import { StarterPackCard, SavedLocationCard } from './place-cards';
import { PlacesEmptyState } from './places-empty-state';
import { PlacesHeader } from './places-header';
import { logCloseTap, logManageTap, logSavedPlaceTap } from './places-taps';

/** The room for the search bar above the system's bar, with space for its blur to fade. */
const FOOTER_HEIGHT = 128;

type DefaultPlacesContentProps = { onSearch: () => void; onEdit: () => void };

/** The current location and the saved places with their weather: a press leads to the forecast of one. */
export function DefaultPlacesContent({ onSearch, onEdit }: DefaultPlacesContentProps) {
  const { t } = useTranslation();
  const { savedLocations, setSelectedWoeid, clearSelectedLocation } = useSavedLocations();
  const { location } = useLocation();
  const { goToWoeid } = usePagerController();
  const leave = useCloseScreen();
  const footerHeight = useBottomSafeArea({ androidExtra: FOOTER_HEIGHT });

  function closeSheet() {
    logCloseTap('saved_locations', 'locations-close');
    leave();
  }
  function handleCurrentLocationPress() {
    clearSelectedLocation();
    goToWoeid(null);
    leave();
  }
  function handleSavedLocationPress({ woeid, name }: SavedLocation, index: number) {
    logSavedPlaceTap(name, index);
    setSelectedWoeid(woeid);
    goToWoeid(woeid);
    leave();
  }
  function openManage() {
    logManageTap();
    onEdit();
  }
  function openManageFromLongPress() {
    triggerDragStartHaptics();
    onEdit();
  }

  const hasPlaces = savedLocations.length > 0;
  return (
    <>
      <PlacesHeader
        onClose={closeSheet}
        action={
          hasPlaces && (
            <Button
              size="lg"
              variant="info"
              onPress={openManage}
              accessibilityLabel={t('places.headerEditLabel')}
              accessibilityHint={t('places.headerEditHint')}
            >
              {t('places.headerEditLabel')}
            </Button>
          )
        }
      />
      <View style={styles.content}>
        {hasPlaces || location ? (
          <FlatList
            data={savedLocations}
            keyExtractor={({ woeid }) => String(woeid)}
            renderItem={({ item, index }) => (
              <SavedLocationCard
                place={item}
                onPress={() => handleSavedLocationPress(item, index)}
                onLongPress={openManageFromLongPress}
              />
            )}
            ListHeaderComponent={
              location ? (
                <StarterPackCard coordinates={location.coords} onPress={handleCurrentLocationPress} />
              ) : undefined
            }
            style={styles.list(footerHeight)}
            contentContainerStyle={{ paddingBottom: footerHeight }}
            scrollIndicatorInsets={{ bottom: footerHeight }}
          />
        ) : (
          <ScrollView bounces={false} contentContainerStyle={styles.empty}>
            <PlacesEmptyState />
          </ScrollView>
        )}
        <View style={[styles.footer, { height: footerHeight }]}>
          <ProgressiveBlur direction="bottom" style={StyleSheet.absoluteFill} />
          <IdleSearchBar onPress={onSearch} />
        </View>
      </View>
    </>
  );
}

const styles = StyleSheet.create((theme) => ({
  content: { flex: 1 },
  // A browser scrolls what the keyboard reaches clear of the footer.
  list: (footerHeight: number) => ({ _web: { scrollPaddingBottom: footerHeight } }),
  empty: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    paddingBottom: theme.spacing['32'],
  },
  footer: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    justifyContent: 'flex-end',
    pointerEvents: 'box-none',
  },
}));
