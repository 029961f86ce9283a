import { type ReactNode, useEffect, useRef, useState } from 'react';
import { type HostInstance, type KeyDownEvent, View } from 'react-native';
import Animated, { useAnimatedRef } from 'react-native-reanimated';
import Sortable from 'react-native-sortables';
import { StyleSheet } from 'react-native-unistyles';
import type { SavedLocation } from '@/core/places';
import { useTranslation } from '@/i18n';
import { Pressable, useBottomSafeArea, useFontScale } from '@design-system';
import { focusView } from '@platform/accessibility';
import { triggerDragStartHaptics } from '@platform/haptics';
import { PlacesEmptyState } from '../places-empty-state';
import { ManageLocationCard } from './manage-location-card';
import { getManageLocationRowMetrics, MANAGE_LOCATION_ROW_GAP } from './manage-row-metrics';
import { IdleReorderHandle, ReorderHandle } from './reorder-handle';
import { usePickAndDrop } from './use-pick-and-drop';

/** In a browser the end of a drag is followed by a press, which is none. */
const PRESS_AFTER_DROP_MS = 300;

type ManagedPlaceListProps = {
  places: SavedLocation[];
  /** Stands above the list and takes no part in its order. */
  header: ReactNode;
  canRemove: boolean;
  onDragStart: () => void;
  /** Also when the place has come back to where it was. */
  onDrop: (from: number, to: number) => void;
  onRemove: (place: SavedLocation) => void;
};

/** The saved places, to be moved and removed. */
export function ManagedPlaceList({
  places,
  header,
  canRemove,
  onDragStart,
  onDrop,
  onRemove,
}: ManagedPlaceListProps) {
  const { t } = useTranslation();
  const scrollView = useAnimatedRef<Animated.ScrollView>();
  const { fontScale, contentSizeCategory } = useFontScale();
  const { rowHeight } = getManageLocationRowMetrics(fontScale, contentSizeCategory);
  const bottomInset = useBottomSafeArea({ androidExtra: 24 });
  const { picked, droppedWoeid, handlePickUp, handlePickDrop, handlePickCancel } = usePickAndDrop(
    places,
    onDrop,
  );
  const [draggedKey, setDraggedKey] = useState<string | null>(null);
  /** The list tells of a drag some frames late: the end of a very short one overtakes its start. */
  const openDrags = useRef(0);
  const hasJustDropped = useRef(false);

  function startDrag(key: string) {
    openDrags.current += 1;
    if (openDrags.current < 1) return;
    handlePickCancel();
    setDraggedKey(key);
    triggerDragStartHaptics();
    onDragStart();
  }
  function endDrag(from: number, to: number) {
    openDrags.current -= 1;
    hasJustDropped.current = true;
    setTimeout(() => (hasJustDropped.current = false), PRESS_AFTER_DROP_MS);
    setDraggedKey(null);
    onDrop(from, to);
  }

  function getRemoveHint() {
    if (draggedKey) return t('places.manageLocationRemoveDisabledHintReordering');
    return t(canRemove ? 'places.manageLocationRemoveHint' : 'places.manageLocationRemoveDisabledHint');
  }
  const isRemovable = canRemove && !draggedKey && !picked;

  function drawRow(place: SavedLocation, index: number) {
    const { woeid, name } = place;
    const isPicked = place === picked;
    const position = { position: index + 1, count: places.length };
    return (
      <View style={[styles.row, { height: rowHeight }]}>
        <View aria-hidden={Boolean(picked)}>
          <ManageLocationCard
            name={name}
            state={isPicked ? 'picked' : draggedKey === keyOf(place) ? 'dragged' : 'resting'}
            onRemove={isRemovable ? () => onRemove(place) : undefined}
            removeHint={getRemoveHint()}
            handle={
              places.length > 1 ? (
                <ReorderHandle
                  name={name}
                  {...position}
                  isPicking={Boolean(picked)}
                  takesFocus={woeid === droppedWoeid}
                  onPress={() => hasJustDropped.current || handlePickUp(place)}
                />
              ) : (
                <IdleReorderHandle name={name} />
              )
            }
          />
        </View>
        {picked && (
          <PickTarget
            takesFocus={isPicked}
            onPress={() => handlePickDrop(index)}
            onCancel={handlePickCancel}
            accessibilityLabel={
              isPicked
                ? t('places.manageLocationPickCancelLabel', { name })
                : t('places.manageLocationPickDropLabel', { name: picked.name, ...position })
            }
            accessibilityHint={t(
              isPicked ? 'places.manageLocationPickCancelHint' : 'places.manageLocationPickDropHint',
            )}
          />
        )}
      </View>
    );
  }

  if (places.length === 0 && !header) return <PlacesEmptyState />;
  return (
    <Animated.ScrollView
      ref={scrollView}
      contentContainerStyle={[styles.list, { paddingBottom: bottomInset }]}
    >
      {header && <View style={styles.header}>{header}</View>}
      <Sortable.Grid
        data={places}
        keyExtractor={keyOf}
        renderItem={({ item, index }) => drawRow(item, index)}
        onDragStart={({ key }) => startDrag(key)}
        onDragEnd={({ fromIndex, toIndex }) => endDrag(fromIndex, toIndex)}
        customHandle
        scrollableRef={scrollView}
        // Otherwise the row would jump sideways to the finger.
        overDrag="vertical"
        enableActiveItemSnap={false}
        // The card shows by itself that it is being dragged.
        activeItemScale={1}
        activeItemShadowOpacity={0}
        inactiveItemOpacity={1}
      />
    </Animated.ScrollView>
  );
}

const keyOf = ({ woeid }: SavedLocation) => String(woeid);

type PickTargetProps = {
  takesFocus: boolean;
  onPress: () => void;
  onCancel: () => void;
  accessibilityLabel: string;
  accessibilityHint: string;
};

/** Lies over a row while a place is picked up, and stands for its position in the list. */
function PickTarget({ takesFocus, onCancel, ...props }: PickTargetProps) {
  const target = useRef<HostInstance>(null);
  /** Otherwise the key would close the sheet, and take all edits with it. */
  function cancelOnEscape(event: KeyDownEvent) {
    if (event.nativeEvent.key !== 'Escape') return;
    event.preventDefault();
    onCancel();
  }
  useEffect(() => {
    if (takesFocus) focusView(target.current);
  }, [takesFocus]);
  return (
    <Pressable
      ref={target}
      onKeyDown={cancelOnEscape}
      accessibilityRole="button"
      {...props}
      style={styles.target}
    />
  );
}

const styles = StyleSheet.create((theme) => ({
  // Scrolls along: in large text it would leave no room for the list.
  header: { paddingBottom: theme.spacing['2'] },
  list: { paddingHorizontal: theme.spacing['3'] },
  row: { paddingBottom: MANAGE_LOCATION_ROW_GAP },
  target: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    bottom: MANAGE_LOCATION_ROW_GAP,
    borderRadius: theme.borderRadius.md,
  },
}));
