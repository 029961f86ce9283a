import { Stack } from 'expo-router';
import { useState } from 'react';
import { View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { StyleSheet } from 'react-native-unistyles';
import { getLocationStatusFields, useScreenView } from '@/analytics';
import { useSavedLocations } from '@/core/places';
import { usePagerController } from '@/pager/pager-controller';
import { useSideSafeArea } from '@design-system';
import { DefaultPlacesContent } from './default-places-content';
import { ManagePlacesContent } from './manage/manage-places-content';
import type { PlacesMode } from './places-mode';
import { SearchPlacesContent } from './search/search-places-content';

const screenViews = {
  default: { name: 'locations', pageTypeDetail: 'manage' },
  search: { name: 'add-a-place', pageTypeDetail: 'search' },
  manage: { name: 'edit-places', pageTypeDetail: 'manage' },
};

/** The sheet in which the user goes to a place, adds one, and edits the list. */
export function PlacesScreen({ initialMode }: { initialMode: PlacesMode }) {
  const { top } = useSafeAreaInsets();
  const sidePadding = useSideSafeArea();
  const { savedLocations, isHydrated } = useSavedLocations();
  const { currentWoeid } = usePagerController();
  /** What the forecast showed when the sheet was opened. */
  const [openingWoeid] = useState(currentWoeid);
  const [mode, setMode] = useState(initialMode);
  const isEditing = mode === 'manage';

  // A link may ask to edit the places of somebody who has none.
  if (isEditing && isHydrated && savedLocations.length === 0) setMode('default');

  useScreenView({ ...screenViews[mode], params: getLocationStatusFields(openingWoeid === null) });

  return (
    <View style={[styles.screen, { paddingTop: top }, sidePadding]}>
      <Stack.Screen
        options={{
          // A stray swipe would lose the edits.
          gestureEnabled: !isEditing,
          sheetGrabberVisible: !isEditing,
          sheetExpandsWhenScrolledToEdge: !isEditing,
          sheetAllowedDetents: [1],
          headerShown: false,
          title: '',
        }}
      />
      {mode === 'default' && (
        <DefaultPlacesContent onSearch={() => setMode('search')} onEdit={() => setMode('manage')} />
      )}
      {mode === 'search' && <SearchPlacesContent onDone={() => setMode('default')} />}
      {mode === 'manage' && <ManagePlacesContent onDone={() => setMode('default')} />}
    </View>
  );
}

const styles = StyleSheet.create((theme) => ({
  screen: { flex: 1, backgroundColor: theme.colors.background['elevation-0'] },
}));
