import { useLocalSearchParams } from 'expo-router';
import { toPlacesMode } from '@/places/places-mode';
import { PlacesScreen } from '@/places/places-screen';

export default function Places() {
  const { mode } = useLocalSearchParams();
  return <PlacesScreen initialMode={toPlacesMode(mode)} />;
}
