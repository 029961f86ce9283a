import type { Ref } from 'react';
import { StyleSheet, type HostInstance } from 'react-native';
import { useTranslation } from '@/i18n';
import { Icon, Pressable } from '@packages/design-system';
import { useManagePlacesDragHandleWrapper } from './drag-handle-context';

export type ReorderHandleProps = {
  label: string;
  /** Counts from 1. */
  rowPosition?: number;
  rowCount?: number;
  /** While any row is picked up, the pick targets cover the handles. */
  isPickInProgress?: boolean;
  /** For returning the focus to the handle after a pick. */
  pickHandleRef?: Ref<HostInstance>;
  onPickToggle?: () => void;
};

/** Press and hold to drag. A press picks the place up, for keyboard and screen reader users. */
export function ReorderHandle({
  label,
  rowPosition: position,
  rowCount: count,
  isPickInProgress = false,
  pickHandleRef,
  onPickToggle,
}: ReorderHandleProps) {
  const { t } = useTranslation();
  const wrapHandle = useManagePlacesDragHandleWrapper();
  return wrapHandle(
    <Pressable
      ref={pickHandleRef}
      onPress={onPickToggle}
      aria-hidden={isPickInProgress}
      style={[styles.handle, isPickInProgress && styles.faint]}
      accessibilityRole="button"
      accessibilityLabel={t('places.manageLocationReorderLabel', { name: label })}
      accessibilityValue={
        position && count
          ? { text: t('places.manageLocationReorderPositionValue', { position, count }) }
          : undefined
      }
      accessibilityHint={t('places.manageLocationReorderHint')}
    >
      <HandleIcon />
    </Pressable>,
  );
}

type IdleReorderHandleProps = { label: string; 'aria-hidden'?: boolean };

/** The disabled placeholder for a row that cannot move. */
export function IdleReorderHandle({ label, ...props }: IdleReorderHandleProps) {
  const { t } = useTranslation();
  return (
    <Pressable
      disabled
      {...props}
      style={[styles.handle, styles.faint]}
      accessibilityRole="button"
      accessibilityLabel={t('places.manageLocationReorderLabel', { name: label })}
      accessibilityHint={t('places.manageLocationReorderDisabledHint')}
    >
      <HandleIcon />
    </Pressable>
  );
}

const HandleIcon = () => <Icon name="DragVertical" variant="fill" size="md" color="secondary" aria-hidden />;

const styles = StyleSheet.create({
  handle: { minWidth: 40, minHeight: 40, alignItems: 'center', justifyContent: 'center' },
  faint: { opacity: 0.2 },
});
