import { FlatList, ScrollView, StyleSheet, View } from 'react-native';
import { useLocation } from '@/core/location';
import { type SavedLocation, useSavedLocations } from '@/core/places';
import { useCloseScreen } from '@/core/use-close-screen';
import { useTranslation } from '@/i18n';
import { usePagerController } from '@/pager/pager-controller';
import { RenderBoundary } from '@/weather/render-boundary';
import { Button, createStyles, ProgressiveBlur, useBottomSafeArea } from '@packages/design-system';
import { browserStyle } from '@packages/platform/browser-style';
import { triggerDragStartHaptics } from '@packages/platform/haptics';
import { IdleSearchBar } from './idle-search-bar';
import { StarterPackCard, SavedLocationCard } from './place-cards';
import { PlacesEmptyState } from './places-empty-state';
import { PlacesHeader } from './places-header';
import { logCloseTap, logManageTap, logSavedPlaceTap } from './places-taps';
import { useConditionsRefresh } from './use-conditions-refresh';

/** Height of the search bar and its blur, above the bottom inset. */
const FOOTER_HEIGHT = 128;

type DefaultPlacesContentProps = { onAddPlacePress: () => void; onManage: () => void };

/** Lists the current location and the saved places. A press opens the forecast of one. */
export function DefaultPlacesContent({ onAddPlacePress, onManage }: DefaultPlacesContentProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const { savedLocations, setSelectedWoeid, clearSelectedLocation } = useSavedLocations();
  const { location } = useLocation();
  const { goToWoeid } = usePagerController();
  const closeScreen = useCloseScreen();
  const footerHeight = useBottomSafeArea({ androidExtra: FOOTER_HEIGHT });
  useConditionsRefresh();

  function closeSheet() {
    logCloseTap('saved_locations', 'locations-close');
    closeScreen();
  }
  function handleCurrentLocationPress() {
    clearSelectedLocation();
    goToWoeid(null);
    closeScreen();
  }
  function handleSavedLocationPress({ woeid, name }: SavedLocation, index: number) {
    logSavedPlaceTap(name, index);
    setSelectedWoeid(woeid);
    goToWoeid(woeid);
    closeScreen();
  }
  function openManage() {
    logManageTap();
    onManage();
  }
  function openManageFromLongPress() {
    triggerDragStartHaptics();
    onManage();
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
              <RenderBoundary name="savedPlace">
                <SavedLocationCard
                  result={item}
                  onPress={(place) => handleSavedLocationPress(place, index)}
                  onLongPress={openManageFromLongPress}
                />
              </RenderBoundary>
            )}
            ListHeaderComponent={
              location ? (
                <RenderBoundary name="currentLocation">
                  <StarterPackCard onPress={handleCurrentLocationPress} />
                </RenderBoundary>
              ) : undefined
            }
            // Keeps a row that receives keyboard focus clear of the footer.
            style={browserStyle({ scrollPaddingBottom: footerHeight })}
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
          <IdleSearchBar label={t('places.addPlace')} onPress={onAddPlacePress} />
        </View>
      </View>
    </>
  );
}

const useStyles = createStyles((theme) => ({
  content: { flex: 1 },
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
