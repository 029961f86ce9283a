import { Stack } from 'expo-router';
import { useState } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getLocationStatusFields, useScreenView } from '@/analytics';
import { useSavedLocations } from '@/core/places';
import { usePagerController } from '@/pager/pager-controller';
import { createStyles, useSideSafeArea } from '@packages/design-system';
import { DefaultPlacesContent } from './default-places-content';
import { ManagePlacesContent } from './manage/manage-places-content';
import type { PlacesMode } from './places-mode';
import { SearchPlacesContent } from './search/search-places-content';

const screenViews = {
  default: { name: 'locations', pageTypeDetail: 'manage' },
  search: { name: 'add-a-place', pageTypeDetail: 'search' },
  manage: { name: 'edit-places', pageTypeDetail: 'manage' },
};

/** The sheet for selecting, adding and editing places. */
export function PlacesScreen({ initialMode }: { initialMode: PlacesMode }) {
  const styles = useStyles();
  const { top } = useSafeAreaInsets();
  const sidePadding = useSideSafeArea();
  const { savedLocations, isHydrated } = useSavedLocations();
  const { currentWoeid } = usePagerController();
  /** The page shown at mount. Every screen view of this sheet reports it. */
  const [openingWoeid] = useState(currentWoeid);
  const [mode, setMode] = useState(initialMode);
  const isManaging = mode === 'manage';

  // A link can request manage mode when no place is saved.
  if (isManaging && isHydrated && savedLocations.length === 0) setMode('default');

  useScreenView({ ...screenViews[mode], params: getLocationStatusFields(openingWoeid === null) });

  return (
    <View style={[styles.screen, { paddingTop: top }, sidePadding]}>
      <Stack.Screen
        options={{
          // An accidental swipe would discard the edits.
          gestureEnabled: !isManaging,
          sheetGrabberVisible: !isManaging,
          sheetExpandsWhenScrolledToEdge: !isManaging,
          sheetAllowedDetents: [1],
          headerShown: false,
          title: '',
        }}
      />
      {mode === 'default' && (
        <DefaultPlacesContent onAddPlacePress={() => setMode('search')} onManage={() => setMode('manage')} />
      )}
      {mode === 'search' && <SearchPlacesContent onSearchDone={() => setMode('default')} />}
      {mode === 'manage' && <ManagePlacesContent onManageDone={() => setMode('default')} />}
    </View>
  );
}

const useStyles = createStyles((theme) => ({
  screen: { flex: 1, backgroundColor: theme.colors.background['elevation-0'] },
}));
