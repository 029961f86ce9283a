import { useLocalSearchParams } from 'expo-router';
import { readRadarParams } from '@/radar/screen/radar-params';
import { RadarScreen } from '@/radar/screen/radar-screen';

export default function Radar() {
  return <RadarScreen {...readRadarParams(useLocalSearchParams())} />;
}
