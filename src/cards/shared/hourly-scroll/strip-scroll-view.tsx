/** A browser scrolls by itself. The gesture kit's view would keep from the pager the drags that the strip can't follow. */
export { ScrollView as StripScrollView } from 'react-native';
