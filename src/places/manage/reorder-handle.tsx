import { useEffect, useRef } from 'react';
import type { HostInstance } from 'react-native';
import Sortable from 'react-native-sortables';
import { StyleSheet } from 'react-native-unistyles';
import { useTranslation } from '@/i18n';
import { Icon, Pressable } from '@design-system';
import { focusView } from '@platform/accessibility';

/** The screen reader first says what has become of the place. */
const PICK_FOCUS_RETURN_DELAY_MS = 350;

type ReorderHandleProps = {
  name: string;
  position: number;
  count: number;
  /** Some place is picked up: until it is put down, other controls lie over the handles. */
  isPicking: boolean;
  /** This place has just been put down, and the screen reader comes back to it. */
  takesFocus: boolean;
  onPress: () => void;
};

/** Moves a place when it is held and dragged. A press picks the place up, for keyboard and screen reader users. */
export function ReorderHandle({ name, position, count, isPicking, takesFocus, onPress }: ReorderHandleProps) {
  const { t } = useTranslation();
  const handle = useRef<HostInstance>(null);
  useEffect(() => {
    if (!takesFocus) return;
    const timer = setTimeout(() => focusView(handle.current), PICK_FOCUS_RETURN_DELAY_MS);
    return () => clearTimeout(timer);
  }, [takesFocus]);

  return (
    <Sortable.Handle>
      <Pressable
        ref={handle}
        onPress={onPress}
        aria-hidden={isPicking}
        style={[styles.handle, isPicking && styles.faint]}
        accessibilityRole="button"
        accessibilityLabel={t('places.manageLocationReorderLabel', { name })}
        accessibilityValue={{ text: t('places.manageLocationReorderPositionValue', { position, count }) }}
        accessibilityHint={t('places.manageLocationReorderHint')}
      >
        <HandleIcon />
      </Pressable>
    </Sortable.Handle>
  );
}

type IdleReorderHandleProps = { name: string; 'aria-hidden'?: boolean };

/** Keeps the place of the handle where there is nothing to reorder. */
export function IdleReorderHandle({ name, ...props }: IdleReorderHandleProps) {
  const { t } = useTranslation();
  return (
    <Pressable
      disabled
      {...props}
      style={[styles.handle, styles.faint]}
      accessibilityRole="button"
      accessibilityLabel={t('places.manageLocationReorderLabel', { name })}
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
