import type { RefObject } from 'react';
import type { HostInstance } from 'react-native';

/** Android moves the focus by itself. */
export function useFocusHandover(_view: RefObject<HostInstance | null>): void {}
