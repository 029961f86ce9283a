import { Text } from 'react-native';

// Imported first and then exported: only so does the text follow the theme.
export { Text as PlatformText };
