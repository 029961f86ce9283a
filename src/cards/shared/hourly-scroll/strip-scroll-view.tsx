/** In a browser, Gesture Handler's ScrollView would also keep from the pager the drags past the strip's end. */
export { ScrollView as StripScrollView } from 'react-native';
