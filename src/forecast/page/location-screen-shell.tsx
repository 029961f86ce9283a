import { StyleSheet, View } from 'react-native';
import type { SavedLocation } from '@/core/places';
import type { ForecastPage } from '@/pager/forecast-pages';
import { LocationScreenProvider } from '@/pager/location-screen-context';
import { useWindow } from '@packages/platform/window';
import { getImageHeights, getPageCentroidCoordinates } from '../forecast-layout';
import { CoverPhoto } from './cover-photo';

type LocationScreenShellProps = { page: ForecastPage; savedLocations: SavedLocation[] };

const hidden = { opacity: 0 };

/** A placeholder for a page that the next swipe cannot reach: only its photo, if cached. */
export function LocationScreenShell({ page, savedLocations }: LocationScreenShellProps) {
  const { width, height } = useWindow();
  const { maxImageHeight } = getImageHeights(width, height);
  return (
    <LocationScreenProvider
      page={page}
      centroidCoordinates={getPageCentroidCoordinates(page, savedLocations)}
    >
      <View style={[styles.photo, { width, height: maxImageHeight }]}>
        <CoverPhoto maxImageHeight={maxImageHeight} attributionAnimatedStyle={hidden} />
      </View>
    </LocationScreenProvider>
  );
}

const styles = StyleSheet.create({ photo: { position: 'absolute', top: 0, left: 0, overflow: 'hidden' } });
