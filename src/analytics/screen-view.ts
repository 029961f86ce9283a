import { useIsFocused } from 'expo-router';
import { type RefObject, useEffect, useEffectEvent, useRef } from 'react';
import { useHasMigrated, useMigrationComplete } from '@/core/migration';
import { type CustomParams, ZAPageType } from '@packages/analytics';
import { useAppIsInBackground } from './app-activity';
import { logScreenView } from './facade';

export type ScreenViewOptions = {
  /** Logged as `screen_class`, and as the screen name unless `screenName` is given. */
  name: string;
  screenName?: string;
  pageType?: ZAPageType;
  pageTypeDetail: string;
  pageContentUUID?: string;
  /** False defers the event, for instance while the screen's data is loading. */
  enabled?: boolean;
  /** A new key logs a new view. A change of `params` alone does not. */
  key?: string;
  params?: CustomParams;
};

function logIfKeyChanged(memory: RefObject<string | null>, key: string, log: () => void) {
  if (memory.current === key) return;
  memory.current = key;
  log();
}

/** Logs a screen view on focus, and again whenever the key or one of the names changes. */
export function useScreenView({
  name,
  screenName,
  pageType = ZAPageType.UTILITY,
  pageTypeDetail,
  pageContentUUID,
  enabled = true,
  key = '',
  params,
}: ScreenViewOptions) {
  const isFocused = useIsFocused();
  const isInBackground = useAppIsInBackground();
  const isReady = useMigrationComplete() && enabled;
  const hasMigrated = String(useHasMigrated());
  const loggedKey = useRef<string | null>(null);
  const viewKey = [name, screenName, pageType, pageTypeDetail, pageContentUUID, key, hasMigrated].join('|');

  const logView = useEffectEvent(() => {
    const pageScreenViewName = screenName ?? name;
    logScreenView({
      pageScreenViewName,
      pageType,
      pageTypeDetail,
      pageContentUUID,
      customParams: {
        ...params,
        screen_class: name,
        zPageScreenName: pageScreenViewName,
        zHasMigrated: hasMigrated,
      },
    });
  });

  useEffect(() => {
    if (!isFocused) loggedKey.current = null;
    if (!isFocused || isInBackground) return;
    if (isReady) logIfKeyChanged(loggedKey, viewKey, () => logView());
    else if (loggedKey.current !== viewKey) loggedKey.current = null;
  }, [isFocused, isInBackground, isReady, viewKey]);
}
