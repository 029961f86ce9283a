import { BlurView as PhoneBlurView } from 'expo-blur';
import type { BlurViewProps } from './blur-view';

/** The library blurs only content that is wrapped in its target view. Without one, as here, it renders a tint. */
export const canBlur: boolean = false;

export const BlurView = (props: BlurViewProps) => <PhoneBlurView {...props} />;
