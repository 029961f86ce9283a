import { useEffect, useEffectEvent, useRef, useState } from 'react';
import {
  type HostInstance,
  Pressable,
  type StyleProp,
  StyleSheet,
  Text,
  View,
  type ViewStyle,
} from 'react-native';
import { getPhoneSetup } from './browser-phone';
import { useFocusHandover } from './focus-handover';

export type PrivacyBannerViewProps = {
  style?: StyleProp<ViewStyle>;
  forceBanner?: boolean;
  /** The height is in points. `seq` increases, so that a late event can be recognised as stale. */
  onHeightChange: (change: { height: number; seq?: number }) => void;
  onDismiss: () => void;
  onUnavailable: () => void;
};

declare module './browser-phone' {
  interface PhoneSetup {
    /** The text of the privacy notice. Without it no notice is due. */
    privacyNotice?: string;
  }
}

/** The privacy notice. The native view decides whether it shows, and reports its height. */
export function PrivacyBannerView(props: PrivacyBannerViewProps) {
  const { style, forceBanner, onHeightChange, onDismiss, onUnavailable } = props;
  const notice = getPhoneSetup().privacyNotice ?? (forceBanner ? 'Privacy notice' : undefined);
  const isDue = notice !== undefined;
  const [isDismissed, setIsDismissed] = useState(false);
  const seq = useRef(0);

  const reportUnavailable = useEffectEvent(onUnavailable);
  useEffect(() => {
    if (!isDue) reportUnavailable();
  }, [isDue]);

  function reportHeight(height: number) {
    seq.current += 1;
    onHeightChange({ height, seq: seq.current });
  }
  function dismiss() {
    setIsDismissed(true);
    onDismiss();
  }

  if (!isDue || isDismissed) return null;
  return (
    <View style={style}>
      <View
        role="region"
        aria-label="Privacy notice"
        onLayout={({ nativeEvent }) => reportHeight(nativeEvent.layout.height)}
        style={styles.notice}
      >
        <Text style={styles.text}>{notice}</Text>
        <DismissButton onPress={dismiss} />
      </View>
    </View>
  );
}

function DismissButton({ onPress }: { onPress: () => void }) {
  const button = useRef<HostInstance>(null);
  useFocusHandover(button);
  return (
    <Pressable ref={button} role="button" onPress={onPress} style={styles.button}>
      <Text style={styles.buttonText}>OK</Text>
    </Pressable>
  );
}

// Dark in both themes, like the top of the photo below it.
const styles = StyleSheet.create({
  notice: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 16,
    paddingHorizontal: 20,
    paddingVertical: 12,
    backgroundColor: '#161a2b',
  },
  text: { flex: 1, color: '#f0f2f8', fontSize: 14, lineHeight: 20 },
  button: {
    minHeight: 40,
    justifyContent: 'center',
    paddingHorizontal: 20,
    borderRadius: 20,
    backgroundColor: '#f0f2f8',
  },
  buttonText: { color: '#161a2b', fontSize: 14, fontWeight: '600' },
});
