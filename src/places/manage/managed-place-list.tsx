import type { ReactElement, ReactNode } from 'react';
import { View } from 'react-native';
import Animated, { useAnimatedRef } from 'react-native-reanimated';
import Sortable from 'react-native-sortables';
import { useTranslation } from '@/i18n';
import { createStyles, useBottomSafeArea, useFontScale } from '@packages/design-system';
import { triggerDragStartHaptics } from '@packages/platform/haptics';
import { PlacesEmptyState } from '../places-empty-state';
import { ManagePlacesDragHandleProvider } from './drag-handle-context';
import { ManageSavedLocationRow } from './manage-location-card';
import type { ManageLocationItem } from './manage-location-items';
import { getManageLocationRowMetrics, MANAGE_LOCATION_ROW_GAP } from './manage-row-metrics';
import { PickTarget } from './pick-target';
import { usePickAndDrop } from './use-pick-and-drop';
import { useRowDrag } from './use-row-drag';

const wrapHandle = (handle: ReactElement) => <Sortable.Handle>{handle}</Sortable.Handle>;

type ManagedPlaceListProps = {
  items: ManageLocationItem[];
  /** Rendered above the rows, and not sortable. */
  headerContent: ReactNode;
  canRemove: boolean;
  onReorderStart: () => void;
  /** Also called for a drop on the original position. */
  onReorderComplete: (from: number, to: number) => void;
  onRemove: (item: ManageLocationItem) => void;
};

export function ManagedPlaceList({
  items,
  headerContent,
  canRemove,
  onReorderStart,
  onReorderComplete,
  onRemove,
}: ManagedPlaceListProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const scrollView = useAnimatedRef<Animated.ScrollView>();
  const { fontScale, contentSizeCategory } = useFontScale();
  const { rowHeight } = getManageLocationRowMetrics(fontScale, contentSizeCategory);
  const bottomInset = useBottomSafeArea({ androidExtra: 24 });
  const { picked, focusReturnId, pickHandleRef, handlePickUp, handlePickDrop, handlePickCancel } =
    usePickAndDrop(items, onReorderComplete);
  const { draggedId, handleDragStart, handleDragEnd, isPressFromDrop } = useRowDrag(items, {
    onStart: () => {
      handlePickCancel();
      triggerDragStartHaptics();
      onReorderStart();
    },
    onDrop: onReorderComplete,
  });

  function renderSortableItem(item: ManageLocationItem, index: number) {
    const isPicked = item === picked;
    const isPickInProgress = picked !== undefined;
    const isDragging = draggedId !== null;
    return (
      <View style={[styles.row, { height: rowHeight }]}>
        <View aria-hidden={isPickInProgress}>
          <ManagePlacesDragHandleProvider wrapHandle={wrapHandle}>
            <ManageSavedLocationRow
              item={item}
              isActive={item.id === draggedId}
              isPicked={isPicked}
              isPickInProgress={isPickInProgress}
              isDraggable={items.length > 1}
              rowPosition={index + 1}
              rowCount={items.length}
              pickHandleRef={item.id === focusReturnId ? pickHandleRef : undefined}
              onPickToggle={() => isPressFromDrop() || handlePickUp(item)}
              isRemoveDisabled={!canRemove || isDragging || isPickInProgress}
              removeDisabledHint={
                isDragging ? t('places.manageLocationRemoveDisabledHintReordering') : undefined
              }
              onRemove={() => onRemove(item)}
            />
          </ManagePlacesDragHandleProvider>
        </View>
        {picked && (
          <PickTarget
            pickedLabel={picked.label}
            isPicked={isPicked}
            position={index + 1}
            count={items.length}
            onPress={() => handlePickDrop(index)}
            onCancel={handlePickCancel}
          />
        )}
      </View>
    );
  }

  if (items.length === 0 && !headerContent) return <PlacesEmptyState />;
  return (
    <Animated.ScrollView
      ref={scrollView}
      contentContainerStyle={[styles.list, { paddingBottom: bottomInset }]}
    >
      {headerContent && <View style={styles.header}>{headerContent}</View>}
      <Sortable.Grid
        data={items}
        keyExtractor={keyOf}
        renderItem={({ item, index }) => renderSortableItem(item, index)}
        onDragStart={({ key }) => handleDragStart(key)}
        onDragEnd={({ key, keyToIndex }) => handleDragEnd(key, keyToIndex)}
        customHandle
        scrollableRef={scrollView}
        // Otherwise the row would jump sideways to the finger.
        overDrag="vertical"
        enableActiveItemSnap={false}
        // The card has its own dragged style.
        activeItemScale={1}
        activeItemShadowOpacity={0}
        inactiveItemOpacity={1}
      />
    </Animated.ScrollView>
  );
}

const keyOf = ({ id }: ManageLocationItem) => id;

const useStyles = createStyles((theme) => ({
  // Scrolls with the rows: at large font scales a fixed header would leave them no room.
  header: { paddingBottom: theme.spacing['2'] },
  list: { paddingHorizontal: theme.spacing['3'] },
  row: { paddingBottom: MANAGE_LOCATION_ROW_GAP },
}));
