/** The theme in use, for functions that run on the UI thread. */
export { useAnimatedTheme } from 'react-native-unistyles/reanimated';
