import type { ComponentProps, ReactNode } from 'react';
import { ScrollView } from 'react-native';

/** Not Gesture Handler's ScrollView: in a browser it would block the pager even at the strip's end. */
export const StripScrollView: (props: ComponentProps<typeof ScrollView>) => ReactNode = ScrollView;
