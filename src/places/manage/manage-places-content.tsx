import { useAllowLocation, useLocation } from '@/core/location';
import { useSavedLocations } from '@/core/places';
import { useTranslation } from '@/i18n';
import { usePagerController } from '@/pager/pager-controller';
import { IconButton } from '@packages/design-system';
import { triggerConfirmHaptics, triggerDragEndHaptics } from '@packages/platform/haptics';
import { LocationUnavailableCard } from '../location-unavailable-card';
import { PlacesHeader } from '../places-header';
import { logManageDoneTap, logMoveTap, logRemoveTap } from '../places-taps';
import { ManageLocationCard } from './manage-location-card';
import { type ManageLocationItem, toManageLocationItem } from './manage-location-items';
import { ManagedPlaceList } from './managed-place-list';
import { usePlaceEdits } from './use-place-edits';

/** Manage mode. Moves and removals stay pending until Done commits them. */
export function ManagePlacesContent({ onManageDone }: { onManageDone: () => void }) {
  const { t } = useTranslation();
  const { savedLocations, replaceLocations } = useSavedLocations();
  const { location, isLoading } = useLocation();
  const handleLocationUnavailablePress = useAllowLocation();
  const { currentWoeid, goToWoeid } = usePagerController();
  const { places, isDragging, changedOrder, startDrag, move, remove } = usePlaceEdits(savedLocations);

  function handleManageLocationsDragEnd(from: number, to: number) {
    triggerDragEndHaptics();
    if (from !== to) logMoveTap(to);
    move(from, to);
  }
  function removePlace(item: ManageLocationItem) {
    triggerConfirmHaptics();
    logRemoveTap(item.label);
    remove(item);
  }
  function commitManageChanges() {
    logManageDoneTap();
    if (changedOrder) {
      replaceLocations(changedOrder);
      // Falls back to the first page when the place in view was removed.
      goToWoeid(currentWoeid);
    }
    onManageDone();
  }

  return (
    <>
      <PlacesHeader
        title={t('places.managePlaces')}
        action={
          <IconButton
            name="Check"
            size="lg"
            variant="brand"
            disabled={isDragging}
            onPress={commitManageChanges}
            accessibilityLabel={t('places.headerManageDoneLabel')}
            accessibilityHint={t(
              isDragging ? 'places.headerManageDoneDisabledHint' : 'places.headerManageDoneHint',
            )}
          />
        }
      />
      <ManagedPlaceList
        items={places.map(toManageLocationItem)}
        headerContent={
          location ? (
            <ManageLocationCard isCurrentLocation label={t('places.currentLocationLabel')} />
          ) : (
            !isLoading && <LocationUnavailableCard onPress={handleLocationUnavailablePress} />
          )
        }
        // The forecast needs at least one page.
        canRemove={places.length > 1 || location !== null}
        onReorderStart={startDrag}
        onReorderComplete={handleManageLocationsDragEnd}
        onRemove={removePlace}
      />
    </>
  );
}
