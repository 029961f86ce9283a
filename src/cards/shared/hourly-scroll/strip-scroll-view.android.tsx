/** Takes its drags before the pager sees them. */
export { ScrollView as StripScrollView } from 'react-native-gesture-handler';
