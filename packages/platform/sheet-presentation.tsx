import { type NativeStackNavigationOptions, router, type Stack, useIsFocused } from 'expo-router';
import { type ComponentProps, type PropsWithChildren, type ReactNode, useEffect, useRef } from 'react';
import { type FocusEvent, type HostInstance, Pressable, StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import { useReduceMotion } from './accessibility';
import { focusFirstWhenRendered } from './browser-focus';

/**
 * The native stack has no form sheets on the web. Pass `sheetLayout` as the stack's `screenLayout` and wrap a sheet's
 * options in `asSheet`: the screen is then presented as a sheet on every platform.
 */
export const asSheet = (options: NativeStackNavigationOptions): NativeStackNavigationOptions => ({
  ...options,
  contentStyle: undefined,
  // The only presentation that leaves the page beneath in view.
  presentation: 'transparentModal',
});

/** The browser's stack would take the layout from the screen beneath, whose own sheet then forgets its position. */
export const fullScreen: NativeStackNavigationOptions['presentation'] = 'containedTransparentModal';

export const sheetLayout: ComponentProps<typeof Stack>['screenLayout'] = ({
  options,
  navigation,
  children,
}) => (
  <ScreenFocus navigation={navigation}>
    {options.presentation && <EscapeListener />}
    {options.presentation === 'transparentModal' ? (
      <SheetFrame options={options} onClose={() => navigation.goBack()}>
        {children}
      </SheetFrame>
    ) : (
      children
    )}
  </ScreenFocus>
);

/**
 * Moves the focus into a screen that opens, and restores it when the screen is on top again. A browser would leave it
 * on the covered screen, and then reset it to the body.
 */
function ScreenFocus({
  navigation,
  children,
}: PropsWithChildren<{ navigation: { canGoBack: () => boolean } }>) {
  const isOnTop = useIsFocused();
  const screen = useRef<HostInstance>(null);
  const lastFocused = useRef<HTMLElement>(null);
  useEffect(() => {
    // In react-native-web a view's ref is its DOM element.
    const element = screen.current as unknown as HTMLElement;
    if (!isOnTop || element.contains(document.activeElement)) return;
    if (lastFocused.current?.isConnected) lastFocused.current.focus();
    else if (lastFocused.current || navigation.canGoBack()) return focusFirstWhenRendered(element);
  }, [isOnTop, navigation]);
  const rememberFocus = ({ target }: FocusEvent) => {
    lastFocused.current = target as unknown as HTMLElement;
  };
  return (
    <View ref={screen} onFocus={rememberFocus} style={styles.screen}>
      {children}
    </View>
  );
}

function closeOnEscape(event: KeyboardEvent) {
  const isMeantForDialog = event.target instanceof Element && event.target.closest('dialog');
  // A popover is a Modal, which react-native-web closes on keyup: it is still open here.
  const isPopoverOpen = document.querySelector('[aria-modal=true]') !== null;
  if (event.key !== 'Escape' || event.defaultPrevented || isMeantForDialog || isPopoverOpen) return;
  // The other open screens see `defaultPrevented`, so one key press closes one screen.
  event.preventDefault();
  if (router.canGoBack()) router.back();
}

/** Closes the sheet or full-screen modal that it is mounted in. */
function EscapeListener() {
  useEffect(() => {
    // One listener per screen: a shared function is registered once, and the first screen to close would remove it.
    // An object, because React Compiler hoists a wrapping function to module scope.
    const listener = { handleEvent: closeOnEscape };
    window.addEventListener('keydown', listener);
    return () => window.removeEventListener('keydown', listener);
  }, []);
  return null;
}

type SheetFrameProps = { options: NativeStackNavigationOptions; onClose: () => void; children: ReactNode };

function SheetFrame({ options, onClose, children }: SheetFrameProps) {
  const isReduceMotion = useReduceMotion();
  const isFitted = options.sheetAllowedDetents === 'fitToContents';
  return (
    <View style={styles.window}>
      <Animated.View style={[StyleSheet.absoluteFill, !isReduceMotion && fadeIn]}>
        <Pressable
          style={styles.backdrop}
          onPress={options.gestureEnabled === false ? undefined : onClose}
          tabIndex={-1}
          aria-hidden
        />
      </Animated.View>
      <Animated.View
        style={[
          styles.sheet,
          isFitted ? styles.fitted : styles.tall,
          options.headerStyle as { backgroundColor?: string },
          !isReduceMotion && slideUp,
        ]}
      >
        {children}
      </Animated.View>
    </View>
  );
}

const fadeIn = { animationName: { from: { opacity: 0 } }, animationDuration: 200 };
const slideUp = {
  animationName: { from: { transform: [{ translateY: '100%' }] } },
  animationDuration: 250,
  animationTimingFunction: 'ease-out',
} as const;

const styles = StyleSheet.create({
  screen: { flex: 1 },
  window: { flex: 1, justifyContent: 'flex-end', alignItems: 'center' },
  backdrop: { flex: 1, backgroundColor: 'rgba(0, 0, 0, 0.5)' },
  sheet: {
    width: '100%',
    maxWidth: 640,
    borderTopLeftRadius: 24,
    borderTopRightRadius: 24,
    overflow: 'hidden',
  },
  tall: { height: '94%' },
  fitted: { maxHeight: '94%' },
});
