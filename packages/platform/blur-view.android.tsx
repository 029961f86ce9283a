import { BlurView as PhoneBlurView } from 'expo-blur';
import type { BlurViewProps } from './blur-view';

export const BlurView = (props: BlurViewProps) => <PhoneBlurView {...props} />;
