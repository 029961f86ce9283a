import { useEffect, useRef } from 'react';
import type { HostInstance, KeyDownEvent } from 'react-native';
import { useTranslation } from '@/i18n';
import { createStyles, Pressable } from '@packages/design-system';
import { focusView } from '@packages/platform/accessibility';
import { MANAGE_LOCATION_ROW_GAP } from './manage-row-metrics';

type PickTargetProps = {
  pickedLabel: string;
  /** The target covers the picked place itself. */
  isPicked: boolean;
  /** Counts from 1. */
  position: number;
  count: number;
  onPress: () => void;
  onCancel: () => void;
};

/** Covers a row during a pick. A press drops the picked place at this position. */
export function PickTarget({
  pickedLabel: name,
  isPicked,
  position,
  count,
  onPress,
  onCancel,
}: PickTargetProps) {
  const styles = useStyles();
  const { t } = useTranslation();
  const target = useRef<HostInstance>(null);
  useEffect(() => {
    if (isPicked) focusView(target.current);
  }, [isPicked]);

  /** Unhandled, Escape would close the sheet and discard the edits. */
  function cancelOnEscape(event: KeyDownEvent) {
    if (event.nativeEvent.key !== 'Escape') return;
    event.preventDefault();
    onCancel();
  }

  return (
    <Pressable
      ref={target}
      onPress={onPress}
      onKeyDown={cancelOnEscape}
      accessibilityRole="button"
      accessibilityLabel={
        isPicked
          ? t('places.manageLocationPickCancelLabel', { name })
          : t('places.manageLocationPickDropLabel', { name, position, count })
      }
      accessibilityHint={t(
        isPicked ? 'places.manageLocationPickCancelHint' : 'places.manageLocationPickDropHint',
      )}
      style={styles.target}
    />
  );
}

const useStyles = createStyles((theme) => ({
  target: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    bottom: MANAGE_LOCATION_ROW_GAP,
    borderRadius: theme.borderRadius.md,
  },
}));
