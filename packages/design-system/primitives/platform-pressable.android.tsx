import { Pressable } from 'react-native';

// Imported first and then exported: only so does the pressable follow the theme.
export { Pressable as PlatformPressable };
