import { type ReactElement, type ReactNode, useEffect, useRef, useState } from 'react';
import { type HostInstance, type KeyDownEvent, View } from 'react-native';
import Animated, { useAnimatedRef } from 'react-native-reanimated';
import Sortable from 'react-native-sortables';
import { useTranslation } from '@/i18n';
import { createStyles, Pressable, useBottomSafeArea, useFontScale } from '@design-system';
import { focusView } from '@platform/accessibility';
import { triggerDragStartHaptics } from '@platform/haptics';
import { PlacesEmptyState } from '../places-empty-state';
import { ManagePlacesDragHandleProvider } from './drag-handle-context';
import { ManageSavedLocationRow } from './manage-location-card';
import { type ManageLocationItem, reorderManageLocationsFromPositions } from './manage-location-items';
import { getManageLocationRowMetrics, MANAGE_LOCATION_ROW_GAP } from './manage-row-metrics';
import { usePickAndDrop } from './use-pick-and-drop';

/** On the web, releasing a drag also fires a press on the handle. */
const PRESS_AFTER_DROP_MS = 300;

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
  const [activeId, setActiveId] = useState<string | null>(null);
  /** react-native-sortables reports a drag start some frames late, so a very short drag ends before it starts. */
  const openDrags = useRef(0);
  const hasJustDropped = useRef(false);

  function startDrag(id: string) {
    openDrags.current += 1;
    if (openDrags.current < 1) return;
    handlePickCancel();
    setActiveId(id);
    triggerDragStartHaptics();
    onReorderStart();
  }
  function endDrag(id: string, positions: Record<string, number>) {
    openDrags.current -= 1;
    hasJustDropped.current = true;
    setTimeout(() => (hasJustDropped.current = false), PRESS_AFTER_DROP_MS);
    setActiveId(null);
    // The positions come from the UI thread and can lag behind `items`: then nothing moves.
    const reordered = reorderManageLocationsFromPositions(items, positions) ?? items;
    const indexIn = (list: ManageLocationItem[]) =>
      Math.max(
        0,
        list.findIndex((item) => item.id === id),
      );
    onReorderComplete(indexIn(items), indexIn(reordered));
  }

  function renderSortableItem(item: ManageLocationItem, index: number) {
    const isPicked = item === picked;
    const isPickInProgress = picked !== undefined;
    const isDragging = activeId !== null;
    const position = { position: index + 1, count: items.length };
    return (
      <View style={[styles.row, { height: rowHeight }]}>
        <View aria-hidden={isPickInProgress}>
          <ManagePlacesDragHandleProvider wrapHandle={wrapHandle}>
            <ManageSavedLocationRow
              item={item}
              isActive={item.id === activeId}
              isPicked={isPicked}
              isPickInProgress={isPickInProgress}
              isDraggable={items.length > 1}
              rowPosition={position.position}
              rowCount={position.count}
              pickHandleRef={item.id === focusReturnId ? pickHandleRef : undefined}
              onPickToggle={() => hasJustDropped.current || handlePickUp(item)}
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
            takesFocus={isPicked}
            onPress={() => handlePickDrop(index)}
            onCancel={handlePickCancel}
            accessibilityLabel={
              isPicked
                ? t('places.manageLocationPickCancelLabel', { name: item.label })
                : t('places.manageLocationPickDropLabel', { name: picked.label, ...position })
            }
            accessibilityHint={t(
              isPicked ? 'places.manageLocationPickCancelHint' : 'places.manageLocationPickDropHint',
            )}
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
        onDragStart={({ key }) => startDrag(key)}
        onDragEnd={({ key, keyToIndex }) => endDrag(key, keyToIndex)}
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

type PickTargetProps = {
  takesFocus: boolean;
  onPress: () => void;
  onCancel: () => void;
  accessibilityLabel: string;
  accessibilityHint: string;
};

/** Covers a row during a pick. A press drops the picked place at this position. */
function PickTarget({ takesFocus, onCancel, ...props }: PickTargetProps) {
  const styles = useStyles();
  const target = useRef<HostInstance>(null);
  /** Unhandled, Escape would close the sheet and discard the edits. */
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

const useStyles = createStyles((theme) => ({
  // Scrolls with the rows: at large font scales a fixed header would leave them no room.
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
