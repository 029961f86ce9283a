/*
 * Renders the native ad view and unwraps its events for the callers. Without the native module,
 * the component renders nothing. Otherwise every name in the event list gets a wrapper that looks
 * up the caller's handler when the event fires.
 */
import { requireNativeView, requireOptionalNativeModule } from 'expo';
import type { ReactNode } from 'react';
import type { NativeSyntheticEvent } from 'react-native';
import type { AdEventHandlers, AdvertisingViewProps } from './advertising-view';

/**
 * `satisfies` rejects an unknown name but not a forgotten one, whose handler would receive the raw
 * event.
 */
const events = [
  'onAdLoaded',
  'onAdSizeChanged',
  'onAdFailed',
  'onAdImpression',
  'onAdClicked',
  'onAdClosed',
  'onCreativeMessage',
  'onCreativeMessageFailed',
] satisfies (keyof AdEventHandlers)[];

const NativeAd = requireOptionalNativeModule('PXSDK') ? requireNativeView<object>('PXSDK') : null;

export function AdvertisingView(props: AdvertisingViewProps): ReactNode {
  if (!NativeAd) return null;
  // Callers take the payload, which the native view wraps in an event.
  const handlers = events.map((name) => [
    name,
    ({ nativeEvent }: NativeSyntheticEvent<never>) => props[name]?.(nativeEvent),
  ]);
  // The wrappers come last, so that they replace the caller's handlers of the same names.
  return <NativeAd {...props} {...Object.fromEntries(handlers)} />;
}
