import type { BlurViewProps } from 'expo-blur';
import { type ComponentType, useSyncExternalStore } from 'react';
import { View } from 'react-native';
import { useUnistyles } from 'react-native-unistyles';

type BlurView = ComponentType<BlurViewProps>;

let blurView: BlurView | undefined;
let loading: Promise<void> | undefined;
const listeners = new Set<() => void>();

async function load() {
  try {
    blurView = (await import('expo-blur')).BlurView;
    for (const listener of listeners) listener();
  } catch {
    // Without blur, surfaces stay plain.
  }
}

function onLoaded(listener: () => void) {
  loading ??= load();
  listeners.add(listener);
  return () => listeners.delete(listener);
}

/** A view that blurs what is behind it: a plain one until the blur has loaded, or when the phone has none. */
export function BlurBox({ amount, ...props }: BlurViewProps & { amount: number }) {
  const Blur = useSyncExternalStore(onLoaded, () => blurView);
  const { rt } = useUnistyles();
  if (!Blur) return <View {...props} />;
  return (
    <Blur
      intensity={Math.min(amount * 0.4, 40)}
      tint={rt.themeName === 'dark' ? 'dark' : 'light'}
      blurMethod="dimezisBlurView"
      {...props}
    />
  );
}
