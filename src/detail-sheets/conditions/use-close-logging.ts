import { useNavigation } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';
import { logConditionCloseTap } from '@/analytics';
import type { ConditionDetailType } from '../condition-types';

/** Logs one close tap when the screen is removed, unless the whole stack is popped, as by a link. */
export function useCloseLogging(condition: ConditionDetailType) {
  const navigation = useNavigation();
  const logClose = useEffectEvent(() => logConditionCloseTap(condition));
  useEffect(() => {
    const unsubscribe = navigation.addListener('removed', ({ data }) => {
      if (data.action.type !== 'POP_TO_TOP') logClose();
    });
    // The router emits "removed" after the unmount, so after this cleanup.
    return () => queueMicrotask(unsubscribe);
  }, [navigation]);
}
