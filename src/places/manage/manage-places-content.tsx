import { useAllowLocation, useLocation } from '@/core/location';
import { type SavedLocation, useSavedLocations } from '@/core/places';
import { useTranslation } from '@/i18n';
import { usePagerController } from '@/pager/pager-controller';
import { IconButton } from '@design-system';
import { triggerConfirmHaptics, triggerDragEndHaptics } from '@platform/haptics';
import { LocationUnavailableCard } from '../location-unavailable-card';
import { PlacesHeader } from '../places-header';
import { logManageDoneTap, logMoveTap, logRemoveTap } from '../places-taps';
import { CurrentLocationRow } from './manage-location-card';
import { ManagedPlaceList } from './managed-place-list';
import { usePlaceEdits } from './use-place-edits';

/** Moves and removes saved places. Only the button that ends it saves anything. */
export function ManagePlacesContent({ onDone }: { onDone: () => void }) {
  const { t } = useTranslation();
  const { savedLocations, replaceLocations } = useSavedLocations();
  const { location, isLoading } = useLocation();
  const allowLocation = useAllowLocation();
  const { currentWoeid, goToWoeid } = usePagerController();
  const { places, isDragging, changedOrder, startDrag, move, remove } = usePlaceEdits(savedLocations);

  function drop(from: number, to: number) {
    triggerDragEndHaptics();
    if (from !== to) logMoveTap(to);
    move(from, to);
  }
  function removePlace(place: SavedLocation) {
    triggerConfirmHaptics();
    logRemoveTap(place.name);
    remove(place);
  }
  function commitManageChanges() {
    logManageDoneTap();
    if (changedOrder) {
      replaceLocations(changedOrder);
      // Falls back to the first page when the place in view was removed.
      goToWoeid(currentWoeid);
    }
    onDone();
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
        places={places}
        header={
          location ? (
            <CurrentLocationRow />
          ) : (
            !isLoading && <LocationUnavailableCard onPress={allowLocation} />
          )
        }
        // Something has to be left to forecast for.
        canRemove={places.length > 1 || location !== null}
        onDragStart={startDrag}
        onDrop={drop}
        onRemove={removePlace}
      />
    </>
  );
}
