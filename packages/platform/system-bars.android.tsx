import { setBackgroundColorAsync } from 'expo-system-ui';
import type { ReactNode } from 'react';
import { SystemBars as PhoneSystemBars } from 'react-native-edge-to-edge';
import type { SystemBarsStyle } from './system-bars';

export const setSystemBarsStyle = (style: SystemBarsStyle): void => PhoneSystemBars.setStyle(style);

export const SystemBars = ({ style }: { style: SystemBarsStyle }): ReactNode => (
  <PhoneSystemBars style={style} />
);

export const setRootBackgroundColor = (color: string): Promise<void> => setBackgroundColorAsync(color);
