import { StyleSheet } from 'react-native';

/** The equator and an unknown latitude count as northern. */
export const isSouthernHemisphere = (latitude: number | null | undefined): boolean => (latitude ?? 0) < 0;

/** The artwork shows the northern view; from the south the moon appears rotated by 180 degrees. */
export const hemisphereStyles = StyleSheet.create({ southern: { transform: [{ rotate: '180deg' }] } });
