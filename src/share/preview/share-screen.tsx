import { Redirect, useLocalSearchParams } from 'expo-router';
import { getLocationScreenView, useScreenView } from '@/analytics';
import { useFeatures } from '@/core/features';
import { useCloseScreen } from '@/core/use-close-screen';
import { useSheetQueryInput } from '@/pager/use-sheet-query-input';
import { parseShareEntryPoint } from '../share-analytics';
import { useSharePlace } from '../use-share-place';
import { ShareSheet } from './share-sheet';

/** Previews the cards of a place before the user shares one. */
export function ShareScreen() {
  const { shareTheWeather } = useFeatures();
  const { queryInput, isAmbientFallback } = useSheetQueryInput();
  const { place, loading } = useSharePlace(shareTheWeather ? queryInput : null);
  const entryPoint = parseShareEntryPoint(useLocalSearchParams().entryPoint);
  const close = useCloseScreen();

  const { key, params } = getLocationScreenView(place, queryInput, isAmbientFallback);
  useScreenView({
    name: 'share',
    pageTypeDetail: 'forecast',
    enabled: shareTheWeather && !loading,
    key,
    params: { ...params, ...(entryPoint && { zShareEntryPoint: entryPoint }) },
  });

  if (!shareTheWeather) return <Redirect href="/" />;
  // A link can point the open preview at another place, which must not inherit this one's photo.
  return <ShareSheet key={JSON.stringify(queryInput)} queryInput={queryInput} onClose={close} />;
}
