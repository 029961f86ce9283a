import { type GestureEventsHandlersHookType, useGestureEventsHandlersDefault } from '@gorhom/bottom-sheet';
import { use, useCallback } from 'react';
import { State } from 'react-native-gesture-handler';
import { releaseVelocity } from '@packages/platform/release-velocity';
import { SheetDragContext } from '../page/pull-to-refresh';

export function useSheetDragContext() {
  const drag = use(SheetDragContext);
  if (!drag) throw new Error('The weather sheet needs a SheetDragContext around it');
  return drag;
}

/**
 * BottomSheet's drag handlers, joined to the page's pull-to-refresh. A release that starts a refresh holds the sheet
 * instead of settling it, so that two animations never compete.
 */
export const useSheetDrag: GestureEventsHandlersHookType = () => {
  const { begin, end, movedAtMs } = useSheetDragContext();
  const defaults = useGestureEventsHandlersDefault();
  const { handleOnStart: start, handleOnChange: change, handleOnEnd: settle } = defaults;

  // The React Compiler does not memoize worklets, and BottomSheet recreates its gesture whenever a handler changes.
  const handleOnStart = useCallback<typeof start>(
    (source, event) => {
      'worklet';
      begin();
      start(source, event);
    },
    [begin, start],
  );
  const handleOnChange = useCallback<typeof change>(
    (source, event) => {
      'worklet';
      movedAtMs.set(performance.now());
      change(source, event);
    },
    [movedAtMs, change],
  );
  const handleOnEnd = useCallback<typeof settle>(
    (source, event) => {
      'worklet';
      const isCancelled = event.state !== State.END;
      if (end(isCancelled)) return;
      const velocityY = isCancelled ? 0 : releaseVelocity(event.velocityY, movedAtMs.get());
      settle(source, { ...event, velocityY });
    },
    [end, movedAtMs, settle],
  );
  return { ...defaults, handleOnStart, handleOnChange, handleOnEnd };
};
