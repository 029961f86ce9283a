import { useState } from 'react';
import type { SavedLocation } from '@/core/places';
import { useTranslation } from '@/i18n';
import { announce } from '@platform/accessibility';
import { triggerDragStartHaptics } from '@platform/haptics';

/**
 * Moves a place in two presses, for those who use a keyboard or a screen reader: one picks it up, the next one
 * says where it goes.
 */
export function usePickAndDrop(places: SavedLocation[], onMove: (from: number, to: number) => void) {
  const { t } = useTranslation();
  const [pickedWoeid, setPickedWoeid] = useState<number | null>(null);
  const [droppedWoeid, setDroppedWoeid] = useState<number | null>(null);
  const from = places.findIndex(({ woeid }) => woeid === pickedWoeid);
  const picked = places[from];

  function handlePickUp({ woeid, name }: SavedLocation) {
    setPickedWoeid(woeid);
    setDroppedWoeid(null);
    triggerDragStartHaptics();
    announce(t('places.manageLocationPickedUpAnnouncement', { name }));
  }

  /** Leaves the picked place where it is when that is where it should go. */
  function handlePickDrop(to: number) {
    if (!picked) return;
    const { woeid, name } = picked;
    setPickedWoeid(null);
    setDroppedWoeid(woeid);
    if (to === from) return announce(t('places.manageLocationPickCanceledAnnouncement', { name }));
    const position = { position: to + 1, count: places.length };
    announce(t('places.manageLocationPickMovedAnnouncement', { name, ...position }));
    onMove(from, to);
  }

  return { picked, droppedWoeid, handlePickUp, handlePickDrop, handlePickCancel: () => handlePickDrop(from) };
}
