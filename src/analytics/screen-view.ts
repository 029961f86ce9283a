import { useIsFocused } from 'expo-router';
import { useEffect, useEffectEvent, useRef } from 'react';
import { useHasMigrated, useMigrationComplete } from '@/core/migration';
import { type CustomParams, ZAPageType } from '@analytics';
import { useAppIsInBackground } from './app-activity';
import { logScreenView } from './facade';

export type ScreenViewOptions = {
  /** The class of the screen, also its name unless `screenName` tells a narrower one. */
  name: string;
  screenName?: string;
  pageType?: ZAPageType;
  pageTypeDetail: string;
  pageContentUUID?: string;
  /** False holds the view back, for instance until the screen's data has come. */
  enabled?: boolean;
  /** Another key is another view, other parameters alone are not. */
  key?: string;
  params?: CustomParams;
};

/** Reports that the user sees this screen: once, and again when it is uncovered or shows something else. */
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
    if (!isFocused || isInBackground || loggedKey.current === viewKey) return;
    loggedKey.current = isReady ? viewKey : null;
    if (isReady) logView();
  }, [isFocused, isInBackground, isReady, viewKey]);
}
