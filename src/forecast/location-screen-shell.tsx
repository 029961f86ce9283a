import { StyleSheet, View } from 'react-native';
import { LocationScreenProvider } from '@/core/location-screen-context';
import type { SavedLocation } from '@/core/places';
import { useWindow } from '@platform/window';
import { CoverPhoto } from './cover-photo';
import { getImageHeights, getPageCentroidCoordinates } from './forecast-layout';
import type { ForecastPage } from './forecast-pages';

type LocationScreenShellProps = { page: ForecastPage; savedLocations: SavedLocation[] };

const hidden = { opacity: 0 };

/** Stands in for a page that the next swipe can't reach: its photo, if that is there already. */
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
