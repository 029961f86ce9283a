import { Redirect, useLocalSearchParams } from 'expo-router';
import { useState } from 'react';
import { getLocationScreenView, useScreenView } from '@/analytics';
import { useFeatures } from '@/core/features';
import { useSavedLocations } from '@/core/places';
import { useCloseScreen } from '@/core/use-close-screen';
import { parseRoutePlace } from '@/pager/route-place';
import { useSheetQueryInput } from '@/pager/use-sheet-query-input';
import { parseShareEntryPoint } from '../share-analytics';
import { useSharePlace } from '../use-share-place';
import { ShareSheet } from './share-sheet';

/** Previews the cards of a place before the user shares one. */
export function ShareScreen() {
  const { shareTheWeather } = useFeatures();
  const { selectedWoeid } = useSavedLocations();
  const routePlace = parseRoutePlace(useLocalSearchParams());
  if (!shareTheWeather) return <Redirect href="/" />;
  // A link can point the open preview at another place, which must not inherit this one's photo.
  return <SharePreview key={JSON.stringify(routePlace ?? selectedWoeid)} />;
}

function SharePreview() {
  const { queryInput: latestInput, isAmbientFallback } = useSheetQueryInput();
  // Without a place in the route, every fix of the device's position would start the preview anew.
  const [queryInput, setQueryInput] = useState(latestInput);
  if (!queryInput && latestInput) setQueryInput(latestInput);

  const { place, loading } = useSharePlace(queryInput);
  const close = useCloseScreen();
  const entryPoint = parseShareEntryPoint(useLocalSearchParams().entryPoint);
  const { key, params } = getLocationScreenView(place, queryInput, isAmbientFallback);
  useScreenView({
    name: 'share',
    pageTypeDetail: 'forecast',
    enabled: !loading,
    key,
    params: { ...params, ...(entryPoint && { zShareEntryPoint: entryPoint }) },
  });
  return <ShareSheet queryInput={queryInput} onClose={close} />;
}
