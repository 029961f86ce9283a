import { createContext, useImperativeHandle, useLayoutEffect, useRef } from 'react';
import type { PanGesture } from 'react-native-gesture-handler';
import NativePagerView from 'react-native-pager-view';
import type { PagerViewHandle, PagerViewProps } from './pager-view';

export type { PagerViewHandle, PagerViewProps } from './pager-view';

/** The native pager handles its own gestures. */
export const PagerPanContext = createContext<PanGesture | null>(null);

/**
 * Calls back once Android has mounted the current commit, which it receives at the end of this task. Each UI frame
 * mounts views before it fires timers, so a timer set in a later task fires after the mount.
 */
function runAfterMount(callback: () => void): () => void {
  let frame = requestAnimationFrame(() => (frame = requestAnimationFrame(callback)));
  return () => cancelAnimationFrame(frame);
}

export function PagerView({
  ref,
  initialPage = 0,
  onPageSelected,
  onScrollStateChange,
  children,
  ...viewProps
}: PagerViewProps) {
  const pager = useRef<NativePagerView>(null);
  /** The page on which the native pager last came to rest. */
  const settled = useRef(initialPage);
  /** The page last passed to `onPageSelected`. Null during `setPage`, so that its outcome is always reported. */
  const selected = useRef<number | null>(initialPage);
  const isDragging = useRef(false);
  /** A drag has interrupted the last command, or kept it from starting. */
  const isInterrupted = useRef(false);
  /** The native pager ignores a command for a page that it has not mounted yet. */
  const mountedPages = useRef(0);
  const waitingCommand = useRef<(() => void) | null>(null);
  const pageCount = children.length;

  function report(page: number) {
    if (selected.current === page) return;
    selected.current = page;
    onPageSelected(page);
  }

  function send(command: keyof PagerViewHandle, page: number) {
    isInterrupted.current = isDragging.current;
    pager.current?.[command](page);
  }

  function sendWhenMounted(command: keyof PagerViewHandle, page: number) {
    const isMounted = page < mountedPages.current;
    waitingCommand.current = isMounted ? null : () => send(command, page);
    if (isMounted) send(command, page);
  }

  useImperativeHandle(ref, () => ({
    setPage(page) {
      selected.current = null;
      sendWhenMounted('setPage', page);
    },
    setPageWithoutAnimation(page) {
      sendWhenMounted('setPageWithoutAnimation', page);
      report(page);
    },
  }));

  useLayoutEffect(() => {
    // The native pager keeps an interrupted command and runs it again when the number of pages changes. This one
    // replaces it in time: Android runs commands before it mounts the pages of the same commit.
    if (isInterrupted.current) send('setPageWithoutAnimation', settled.current);
    return runAfterMount(() => {
      mountedPages.current = pageCount;
      waitingCommand.current?.();
      waitingCommand.current = null;
    });
  }, [pageCount]);

  return (
    <NativePagerView
      {...viewProps}
      ref={pager}
      initialPage={initialPage}
      overdrag
      onPageSelected={({ nativeEvent: { position } }) => {
        // The native pager also emits this event for its initial page.
        if (settled.current === position) return;
        settled.current = position;
        report(position);
      }}
      onPageScrollStateChanged={({ nativeEvent: { pageScrollState } }) => {
        isDragging.current = pageScrollState === 'dragging';
        if (isDragging.current && selected.current === null) isInterrupted.current = true;
        // After an interrupted command the native pager reports only a page other than the one it left.
        if (pageScrollState === 'idle' && isInterrupted.current) report(settled.current);
        onScrollStateChange?.(pageScrollState === 'idle');
      }}
    >
      {children}
    </NativePagerView>
  );
}
