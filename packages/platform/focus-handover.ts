import { type RefObject, useLayoutEffect } from 'react';
import type { HostInstance } from 'react-native';
import { passFocusOn } from './browser-focus';

/** Hands the keyboard focus to a neighbour when a view unmounts with it. */
export function useFocusHandover(view: RefObject<HostInstance | null>): void {
  useLayoutEffect(() => {
    // In react-native-web a view's ref is its DOM element.
    const element = view.current as unknown as HTMLElement;
    return () => passFocusOn(element);
  }, [view]);
}
