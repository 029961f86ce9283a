import { requireNativeView, requireOptionalNativeModule } from 'expo';
import type { NativeSyntheticEvent, StyleProp, ViewStyle } from 'react-native';
import type { AdvertisingViewProps } from './advertising-view';

type Handler = (event: NativeSyntheticEvent<never>) => void;
type NativeProps = { requestConfig: object; style?: StyleProp<ViewStyle> } & Record<`on${string}`, Handler>;

const NativeAd = requireOptionalNativeModule('PXSDK') ? requireNativeView<NativeProps>('PXSDK') : null;

export function AdvertisingView({ requestConfig, style, ...handlers }: AdvertisingViewProps) {
  if (!NativeAd) return null;
  // The native side wraps what it tells into an event.
  const unwrapping = Object.entries(handlers).map(([name, handler]): [string, Handler] => [
    name,
    ({ nativeEvent }) => handler?.(nativeEvent),
  ]);
  return <NativeAd {...Object.fromEntries(unwrapping)} requestConfig={requestConfig} style={style} />;
}
