import { useEffect } from 'react';
import { Pressable, type StyleProp, Text, View, type ViewStyle } from 'react-native';
import { getPhoneSetup } from './browser-phone';

export type PrivacyBannerViewProps = {
  style?: StyleProp<ViewStyle>;
  forceBanner?: boolean;
  /** Height in points; the numbers rise, so that an older report that comes late can be told apart. */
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

/** The privacy notice. It decides by itself whether it is due, and reports the height that it needs. */
export function PrivacyBannerView(props: PrivacyBannerViewProps) {
  const { style, forceBanner, onHeightChange, onDismiss, onUnavailable } = props;
  const notice = getPhoneSetup().privacyNotice ?? (forceBanner ? 'Privacy notice' : undefined);
  const isDue = notice !== undefined;

  useEffect(() => {
    if (!isDue) onUnavailable();
    // Said once: whether a notice is due does not change while it is mounted.
    // oxlint-disable-next-line react/exhaustive-deps
  }, [isDue]);

  if (!isDue) return null;
  return (
    <View style={style}>
      <View
        onLayout={({ nativeEvent }) => onHeightChange({ height: nativeEvent.layout.height })}
        style={{ flexDirection: 'row', alignItems: 'center', backgroundColor: '#1557c0', paddingLeft: 16 }}
      >
        <Text style={{ flex: 1, color: '#fff', fontSize: 14, paddingVertical: 14 }}>{notice}</Text>
        <Pressable role="button" onPress={onDismiss} style={{ padding: 16 }}>
          <Text style={{ color: '#fff', fontWeight: '600' }}>OK</Text>
        </Pressable>
      </View>
    </View>
  );
}
