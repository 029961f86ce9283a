import type { ReactNode } from 'react';
import { Modal, StyleSheet, View } from 'react-native';
import { PlatformPressable } from '../../primitives/platform-pressable';
import type { Size } from './anchored-position';
import { usePopoverContext } from './popover-context';

type Props = {
  children: ReactNode;
  accessibilityLabel?: string;
  onLayout: (size: Size) => void;
};

/** The modal overlay around the panel. A press outside the panel dismisses the popover. */
export function PopoverPortalLayer({ children, accessibilityLabel, onLayout }: Props) {
  const { dismissible, setOpen, hideDismissButton, closeAccessibilityLabel } = usePopoverContext();
  const dismiss = () => {
    if (dismissible) setOpen(false);
  };
  return (
    <Modal
      transparent
      // The trigger is measured in window coordinates, which start under the system bars.
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={dismiss}
      aria-label={accessibilityLabel}
    >
      <View style={styles.layer} onLayout={({ nativeEvent }) => onLayout(nativeEvent.layout)}>
        {children}
        <PlatformPressable
          style={[StyleSheet.absoluteFill, styles.outside]}
          onPress={dismiss}
          // Without a close button, screen reader users dismiss the panel here; keyboard users have Escape.
          accessibilityRole="button"
          accessibilityLabel={closeAccessibilityLabel}
          aria-hidden={!dismissible || !hideDismissButton}
          tabIndex={-1}
        />
      </View>
    </Modal>
  );
}

const styles = StyleSheet.create({
  layer: { flex: 1 },
  outside: { cursor: 'auto' },
});
