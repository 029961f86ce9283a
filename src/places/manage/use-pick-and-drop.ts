import { useEffect, useRef, useState } from 'react';
import type { HostInstance } from 'react-native';
import { useTranslation } from '@/i18n';
import { announce, focusView } from '@packages/platform/accessibility';
import { triggerDragStartHaptics } from '@packages/platform/haptics';
import type { ManageLocationItem } from './manage-location-items';

/** Lets the screen reader start its announcement before the focus moves. */
const PICK_FOCUS_RETURN_DELAY_MS = 350;

/** Reordering for keyboard and screen reader users: one press picks a row up, the next chooses its position. */
export function usePickAndDrop(items: ManageLocationItem[], onMove: (from: number, to: number) => void) {
  const { t } = useTranslation();
  const [pickedId, setPickedId] = useState<string | null>(null);
  const [focusReturnId, setFocusReturnId] = useState<string | null>(null);
  /** To be attached to the handle of the row with `focusReturnId`. */
  const pickHandleRef = useRef<HostInstance>(null);
  const from = items.findIndex(({ id }) => id === pickedId);
  const picked = items[from];

  useEffect(() => {
    if (focusReturnId === null) return;
    const timer = setTimeout(() => {
      focusView(pickHandleRef.current);
      setFocusReturnId(null);
    }, PICK_FOCUS_RETURN_DELAY_MS);
    return () => clearTimeout(timer);
  }, [focusReturnId]);

  function handlePickUp({ id, label: name }: ManageLocationItem) {
    setPickedId(id);
    setFocusReturnId(null);
    triggerDragStartHaptics();
    announce(t('places.manageLocationPickedUpAnnouncement', { name }));
  }

  /** A drop on the picked row itself cancels the pick. */
  function handlePickDrop(to: number) {
    if (!picked) return;
    const { id, label: name } = picked;
    setPickedId(null);
    setFocusReturnId(id);
    if (to === from) return announce(t('places.manageLocationPickCanceledAnnouncement', { name }));
    const position = { position: to + 1, count: items.length };
    announce(t('places.manageLocationPickMovedAnnouncement', { name, ...position }));
    onMove(from, to);
  }

  const handlePickCancel = () => handlePickDrop(from);
  return { picked, focusReturnId, pickHandleRef, handlePickUp, handlePickDrop, handlePickCancel };
}
