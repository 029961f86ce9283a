import { useRef, useState } from 'react';
import { findManageLocationMove, type ManageLocationItem } from './manage-location-items';

/** On the web, releasing a drag also fires a press on the handle. */
const PRESS_AFTER_DROP_MS = 300;

type RowDragEvents = {
  onStart: () => void;
  /** Also called for a drop on the original position. */
  onDrop: (from: number, to: number) => void;
};

/** Reordering by dragging a row, from the events of react-native-sortables. */
export function useRowDrag(items: ManageLocationItem[], { onStart, onDrop }: RowDragEvents) {
  const [draggedId, setDraggedId] = useState<string | null>(null);
  /** Starts are reported some frames late. That of a very short drag comes after its end, and is ignored. */
  const openDrags = useRef(0);
  const droppedAtMs = useRef(-Infinity);

  function handleDragStart(id: string) {
    openDrags.current += 1;
    if (openDrags.current < 1) return;
    setDraggedId(id);
    onStart();
  }

  function handleDragEnd(id: string, positions: Record<string, number>) {
    openDrags.current -= 1;
    droppedAtMs.current = performance.now();
    setDraggedId(null);
    const { from, to } = findManageLocationMove(items, id, positions);
    onDrop(from, to);
  }

  return {
    draggedId,
    handleDragStart,
    handleDragEnd,
    /** Whether a press on a handle comes from the release of a drag. */
    isPressFromDrop: () => performance.now() - droppedAtMs.current < PRESS_AFTER_DROP_MS,
  };
}
