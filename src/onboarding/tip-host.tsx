import type { ComponentProps, PropsWithChildren } from 'react';
import { View } from 'react-native';
import { StyleSheet } from '@design-system';
import { TipPopover, tips } from './tip-popover';

type TipHostProps = PropsWithChildren<
  ComponentProps<typeof TipPopover> & {
    /** Also while the tip is on its way out. */
    isMounted: boolean;
    onDismiss: () => void;
  }
>;

/** Lays a tip over its children. The first touch takes it away, and does what it would have done without a tip. */
export const TipHost = ({ isMounted, onDismiss, children, ...tip }: TipHostProps) => (
  <View
    testID={`${tips[tip.tip].testID}-host`}
    style={styles.host}
    onStartShouldSetResponderCapture={() => {
      onDismiss();
      return false;
    }}
  >
    {children}
    {isMounted && <TipPopover {...tip} />}
  </View>
);

const styles = StyleSheet.create({ host: { flex: 1 } });
