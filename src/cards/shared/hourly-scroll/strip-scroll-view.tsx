/** Not Gesture Handler's ScrollView: in a browser it would block the pager even at the strip's end. */
export { ScrollView as StripScrollView } from 'react-native';
