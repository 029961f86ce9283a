import { Pressable } from 'react-native';

// Not `export … from`: the Unistyles Babel plugin rewrites only imports to its themed components.
export { Pressable as PlatformPressable };
