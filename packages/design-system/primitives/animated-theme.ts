export { useAnimatedTheme, useAnimatedVariantColor } from 'react-native-unistyles/reanimated';
