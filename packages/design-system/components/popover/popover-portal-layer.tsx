import type { ReactNode } from 'react';
import { Modal, Pressable, View } from 'react-native';
import { StyleSheet } from 'react-native-unistyles';
import type { Size } from './anchored-position';
import { usePopoverContext } from './popover-context';

type Props = {
  children: ReactNode;
  accessibilityLabel?: string;
  onLayout: (size: Size) => void;
};

/** Lies over the screen, holds the panel, and closes the popover when what is outside the panel is touched. */
export function PopoverPortalLayer({ children, accessibilityLabel, onLayout }: Props) {
  const { dismissible, setOpen, hideDismissButton, closeAccessibilityLabel } = usePopoverContext();
  const dismiss = () => {
    if (dismissible) setOpen(false);
  };
  return (
    <Modal
      transparent
      // The window's own coordinates, in which the trigger is measured, begin under the system's bars.
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={dismiss}
      aria-label={accessibilityLabel}
    >
      <View style={styles.layer} onLayout={({ nativeEvent }) => onLayout(nativeEvent.layout)}>
        {children}
        <Pressable
          style={[StyleSheet.absoluteFill, styles.outside]}
          onPress={dismiss}
          // A panel without a close button is closed here by the screen reader; the keyboard has Escape.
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
