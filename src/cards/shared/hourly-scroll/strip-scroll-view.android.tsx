/** Gesture Handler's ScrollView claims a drag before the pager does. */
export { ScrollView as StripScrollView } from 'react-native-gesture-handler';
